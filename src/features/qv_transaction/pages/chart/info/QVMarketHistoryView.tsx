import { PageState, page } from 'platform/PageState'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { Live } from 'qv_common/websocket/Live'
import type { KLineSource } from 'qv_trade_base/kline/KLineSource'
import { QVTradeRecordModel } from 'qv_trade_base/model/QVTradeRecordModel'
import { localized } from '../../../assets/localized'

class QVMarketHistoryViewState extends PageState {
  readonly trades: Live<readonly QVTradeRecordModel[]>

  constructor({ trades }: KLineSource) {
    super()
    this.trades = new Live(trades)
  }

  override initState(): void {
    this.whileVisible(
      () => [],
      () => this.trades.follow(),
    )
  }
}

/** The latest trades, the newest first. */
export const QVMarketHistoryView = page(
  ({ source }: { source: KLineSource }) => new QVMarketHistoryViewState(source),
  ({ trades }, { source: { priceDecimal } }) => (
    <table className="w-full text-12 text-gray02">
      <thead>
        <tr className="h-40 text-left *:font-normal">
          <th className="w-130 pl-15">{localized('时间')}</th>
          <th>{localized('价格')}</th>
          <th className="pr-30 text-right">{localized('数量')}</th>
        </tr>
      </thead>
      <tbody>
        {trades.value?.map((trade, place) => (
          <tr key={place} className="h-20">
            <td className="pl-15">{QVTradeRecordModel.dateText(trade)}</td>
            <td className={QVTradeRecordModel.isBuy(trade) ? 'text-up' : 'text-down'}>
              {StringUtil.withDecimal(trade.price, priceDecimal)}
            </td>
            <td className="pr-30 text-right">{trade.amount}</td>
          </tr>
        ))}
      </tbody>
    </table>
  ),
)
