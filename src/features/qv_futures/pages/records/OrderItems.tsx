import { observer } from 'mobx-react-lite'
import { FuturesEntrustModel } from 'qv_trade_base/model/FuturesEntrustModel'
import { OrderRow } from 'qv_trade_base/widgets/OrderRow'
import { localized } from '../../assets/localized'
import { AlgosEntrustFuturesModel } from '../../model/AlgosEntrustFuturesModel'
import { sideText } from '../../model/constant'

// The text ends with a space where it stands before others.
export const typeOf = (order: FuturesEntrustModel): string =>
  localized(FuturesEntrustModel.entrustTypeString2(order)).trim()
/** "Open long / Limit" */
export const directionOf = (order: FuturesEntrustModel): string => `${sideText(order.side)} / ${typeOf(order)}`
/** The class of the colour of its side. */
export const orderColour = (order: FuturesEntrustModel): string =>
  FuturesEntrustModel.isBuy(order) ? 'text-up' : 'text-down'

interface Props<T> {
  order: T
  onRevoke: () => Promise<void>
}

/** An open order of either contract back end. */
export const EntrustUndonePageItem = observer(({ order, onRevoke }: Props<FuturesEntrustModel>) => (
  <OrderRow
    title={directionOf(order)}
    colour={orderColour(order)}
    market={order.marketName.replace('_', '/')}
    time={FuturesEntrustModel.time(order)}
    progress={FuturesEntrustModel.progress(order)}
    values={[
      [localized('完成总数'), order.tradeAmount, order.amount, orderColour(order)],
      [localized('价格'), order.price || '--', undefined, orderColour(order)],
    ]}
    revokeText={localized('撤销')}
    onRevoke={onRevoke}
  />
))

const statusColours: Record<string, string> = { 2: 'text-gray02', 3: 'text-green', 5: 'text-green' }

/** An order that waits for a price, or what became of it. */
export const EntrustAlgosPageItem = observer(({ order, onRevoke }: Props<AlgosEntrustFuturesModel>) => {
  const { orderType, action, amount, algoPrice, triggerPrice, canCancel, errorDesc, status } = order
  const { actionString, bizTypeString, priceTypeString } = AlgosEntrustFuturesModel
  const kind = orderType === '1' ? localized('计划') : action === '2' ? actionString(order) : bizTypeString(order)
  const priceType = priceTypeString(order)
  const colour = AlgosEntrustFuturesModel.isBuy(order) ? 'text-up' : 'text-down'
  return (
    <OrderRow
      title={kind + sideText(order.side)}
      colour={colour}
      market={`${order.symbol.replace('_', '/')}${priceType === '--' ? '' : ` · ${priceType}`}`}
      time={AlgosEntrustFuturesModel.time(order)}
      progress={AlgosEntrustFuturesModel.progress(order)}
      values={[
        [localized('委托数量'), amount || localized('持仓数量1'), undefined, colour],
        [
          `${localized('委托价格')}/${localized('触发条件1')}`,
          action === '2' ? triggerPrice : algoPrice,
          triggerPrice,
          colour,
        ],
        ...(errorDesc ? [[localized('失败原因'), errorDesc] as const] : []),
      ]}
      revokeText={AlgosEntrustFuturesModel.statusString(order)}
      revokeColour={statusColours[status] ?? 'text-red'}
      onRevoke={canCancel ? onRevoke : undefined}
    />
  )
})
