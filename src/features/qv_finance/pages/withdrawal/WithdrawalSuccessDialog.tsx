import { observer } from 'mobx-react-lite'
import { images } from 'qv_common/assets/images'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { localized } from '../../assets/localized'
import { openMoneyRecords } from '../../openPages'

const Done = images['asset_network.png']

/** The exchange has taken the withdrawal on. */
export const WithdrawalSuccessDialog = observer(({ coin }: { coin: string }) => (
  <main className="flex h-full flex-col bg-dark02 text-white01">
    <CommonAppBar useLargeTitle={false} />
    <p className="flex flex-1 flex-col items-center justify-center gap-16 text-16">
      <Done className="size-100 text-green" strokeWidth={1} />
      {localized('Withdrawal_succeeded')}
    </p>
    <CommonButton className="m-16 h-48 w-auto" onClick={() => void openMoneyRecords({ coin, type: 'withdrawal' })}>
      {localized('View_Records')}
    </CommonButton>
  </main>
))
