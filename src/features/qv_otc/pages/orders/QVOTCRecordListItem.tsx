import { observer } from 'mobx-react-lite'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { signOf } from '../../model/QVOtcAdItem'
import { type QVOtcOrderDetail, sideOf, statusName, tradeTypeString, waitPay } from '../../model/QVOtcOrderDetail'
import { openOrderDetailPage } from '../../openPages'
import { OTCAvatar } from '../../widgets/OTCAvatar'

const Arrow = images['icon_arrow_right_gray.png']

/** One order: what is traded with whom, and where it stands. */
export const QVOTCRecordListItem = observer(({ order }: { order: QVOtcOrderDetail }) => {
  const { nickName } = sideOf(order).other
  const sign = signOf(order.moneyUnit)
  const figures = [
    [`${localized('order.amount')}(${order.amountUnit})`, order.amount],
    [`${localized('order.price')}(${sign})`, order.price],
    [`${localized('order.total_price')}(${sign})`, order.money],
  ]
  return (
    <button
      type="button"
      className="flex w-full flex-col gap-12 border-dark04 border-b px-15 py-16 text-left text-12 text-gray02 active:bg-dark03 active:opacity-100"
      onClick={() => openOrderDetailPage({ orderId: order.id })}
    >
      <span className="flex w-full items-center justify-between gap-12 font-medium">
        <span className="text-16 text-white01">
          {tradeTypeString(order)} {order.marketName}
        </span>
        <span className={`flex shrink-0 items-center gap-4 text-14 ${order.status === waitPay ? 'text-red' : ''}`}>
          {statusName(order.status)}
          <Arrow className="size-16" />
        </span>
      </span>
      <span className="flex w-full items-center gap-10">
        <OTCAvatar name={nickName} className="size-16 text-10" />
        <span className="min-w-0 truncate text-14 text-white02">{nickName}</span>
        <span className="ml-auto shrink-0">{order.orderTimeShow}</span>
      </span>
      <span className="block w-full">
        <span className="grid w-full grid-cols-[auto_auto_auto] justify-between gap-12">
          {figures.map(([label, value]) => (
            <span key={label} className="min-w-0 break-words last:text-right">
              {label}
              <span className="mt-2 block text-white01">{value}</span>
            </span>
          ))}
        </span>
      </span>
    </button>
  )
})
