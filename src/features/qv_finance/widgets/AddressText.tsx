import { observer } from 'mobx-react-lite'
import { CommonIconCoin } from 'qv_common/widgets/CommonIconCoin'
import { images } from '../assets/images'
import type { WithdrawAddress } from '../calls/withdrawal'
import { IconName } from './IconName'

const Star = images['finance_select_stars_icon.png']

interface Props {
  address: WithdrawAddress
  coin: string
  isWhiteMode: boolean
  /** The coin stands between the name and the address. */
  hasCoin?: boolean
}

/** A saved address: its name, its network, and a star if it is on the white list. */
export const AddressText = observer(({ address, coin, isWhiteMode, hasCoin }: Props) => {
  const network = (
    <span className="rounded-2 bg-dark04 px-4 text-12 text-main">
      {['', '--'].includes(address.blockChainDesc) ? coin : address.blockChainDesc}
    </span>
  )
  return (
    <span className="block min-w-0 flex-1 text-12 text-gray02">
      <span className="flex flex-wrap items-center gap-x-8 gap-y-4 pb-4 text-16 text-white02">
        <span className="min-w-0 break-words">{address.memo}</span>
        {!hasCoin && network}
        {address.isWhite && <Star className={`size-16 ${isWhiteMode ? 'fill-yellow text-yellow' : ''}`} />}
      </span>
      {hasCoin && (
        <span className="flex items-center gap-8 pb-4">
          <CommonIconCoin currencyType={coin} className="size-24" />
          <span className="text-14 text-white02">{coin}</span>
          <IconName currencyType={coin} />
          {network}
        </span>
      )}
      <span className="break-all">{address.address}</span>
    </span>
  )
})
