import { observer } from 'mobx-react-lite'
import { CommonIconCoin } from 'qv_common/widgets/CommonIconCoin'

/** A coin above its figures. */
export const CoinTitle = observer(({ coin }: { coin: string }) => (
  <h2 className="flex items-center gap-8 font-medium text-16 text-white01">
    <CommonIconCoin currencyType={coin} className="size-20" />
    {coin}
  </h2>
))
