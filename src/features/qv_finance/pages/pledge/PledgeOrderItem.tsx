import { addDays, isValid } from 'date-fns'
import { observer } from 'mobx-react-lite'
import { Figure } from 'qv_common/widgets/Figure'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { type EPledgeOrderRecord, type PledgeOrderModel, showStatusName } from '../../calls/pledge'
import { openPledgeDetails } from '../../openPages'

const Arrow = images['finance_pledge_right_arrow_icon.png']

/** The day on which a loan is due, such as 2023-3-5. */
export function repaymentDay({
  borrowDate,
  borrowCycle,
}: Pick<PledgeOrderModel, 'borrowDate' | 'borrowCycle'>): string {
  const [, year, month, day] = /^(\d+)-(\d+)-(\d+)(?: |$)/.exec(borrowDate) ?? []
  const days = /^\d+$/.test(borrowCycle) ? Number(borrowCycle) : Number.NaN
  const due = addDays(new Date(Number(year), Number(month) - 1, Number(day)), days)
  return isValid(due) ? `${due.getFullYear()}-${due.getMonth() + 1}-${due.getDate()}` : '--'
}

interface Props {
  order: PledgeOrderModel
  kind: EPledgeOrderRecord
}

/** A pledge loan in a list; a tap opens it. */
export const PledgeOrderItem = observer(({ order, kind }: Props) => {
  const { orderNo, orderName, status, borrowCoin, pledgeCoin, pledgeRate, pledgeNumber } = order
  const isOpen = kind === 'borrowing'
  return (
    <button
      type="button"
      className="block w-full border-dark04 border-b bg-dark02 px-16 py-12 text-left active:opacity-60"
      onClick={() => void openPledgeDetails({ orderNo })}
    >
      <span className="flex items-center justify-between gap-12 font-medium text-16 text-white01">
        {orderName}
        <span className="flex items-center font-normal text-12 text-gray02">
          {showStatusName(status)}
          <Arrow className="size-16" />
        </span>
      </span>
      <span className="block">
        <span className="grid grid-cols-[1fr_1fr_auto] gap-12 pt-12">
          <Figure label={`${localized('借币数量')}（${borrowCoin.toUpperCase()}）`} className="col-span-2">
            {isOpen ? order.remainingPrincipal : order.borrowNumber}
          </Figure>
          <Figure label={localized('质押率')} className="text-right">
            {pledgeRate}
          </Figure>
          <Figure label={`${localized('质押数量')}（${pledgeCoin.toUpperCase()}）`}>{pledgeNumber}</Figure>
          <Figure label={localized('利息')}>{isOpen ? order.remainingInterest : order.interests}</Figure>
          <Figure label={localized('还款日')} className="text-right">
            {repaymentDay(order)}
          </Figure>
        </span>
      </span>
    </button>
  )
})
