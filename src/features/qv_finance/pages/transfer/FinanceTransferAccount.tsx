import { observer } from 'mobx-react-lite'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import type { TransferAccountType } from './accounts'

const Tick = images['finance_tick_icon.png']
const Account = images['contract_icon.png']
const choices = [
  { type: 'usdFuturesAccount', name: '合约账户' },
  { type: 'diffAccount', name: '差价合约账户' },
] as const

interface Props {
  chosen: TransferAccountType
  close: (type?: TransferAccountType) => void
}

/** Chooses the account at the other end of a transfer. */
export const FinanceTransferAccount = observer(({ chosen, close }: Props) => (
  <main className="flex h-full flex-col bg-dark01">
    <CommonAppBar title={localized('选择账户')} useLargeTitle={false} className="bg-dark01" />
    {choices.map(({ type, name }) => (
      <button
        key={type}
        type="button"
        aria-current={type === chosen}
        className="mb-8 flex min-h-60 items-center gap-12 bg-dark02 px-16 text-left text-16 text-white02 active:opacity-60"
        onClick={() => close(type)}
      >
        <Account className="size-24 text-gray02" />
        <span className="flex-1">{localized(name)}</span>
        {type === chosen && <Tick className="size-24 text-main" />}
      </button>
    ))}
  </main>
))
