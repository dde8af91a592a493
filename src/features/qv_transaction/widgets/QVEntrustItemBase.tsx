import { observer } from 'mobx-react-lite'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { OrderRow } from 'qv_trade_base/widgets/OrderRow'
import { localized } from '../assets/localized'

interface Props {
  title: '限价$option' | '计划$option'
  isBuy: boolean
  /** BTC/USDT */
  market: string
  time: string
  /** From "0" to "1". */
  progress: string
  filled: string
  amount: string
  avgPrice: string
  price: string
  /** Only plan orders have one. */
  triggerPrice?: string
  /** What the button says: the way to cancel the order, or what has become of it. */
  revokeText: string
  revokeColour?: string
  /** Cancels the order; nothing when it can't be cancelled. */
  onRevoke?: () => Promise<void>
}

const plain = StringUtil.convertAsOrigin

/** An order that waits or is being filled. Its colours are those of its side, whatever the user chose for prices. */
export const QVEntrustItemBase = observer((props: Props) => {
  const { title, isBuy, progress, filled, amount, avgPrice, price, triggerPrice, ...row } = props
  return (
    <OrderRow
      {...row}
      title={localized(title, { $option: localized(isBuy ? '买入' : '卖出') })}
      colour={isBuy ? 'text-red' : 'text-green'}
      progress={Number(progress)}
      values={[
        [localized('数量'), filled, amount],
        [localized('价格'), plain(avgPrice), plain(price)],
        ...(triggerPrice === undefined ? [] : [[localized('触发价格'), plain(triggerPrice)] as const]),
      ]}
    />
  )
})
