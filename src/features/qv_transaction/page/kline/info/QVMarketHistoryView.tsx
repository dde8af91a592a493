import { madeFor, PageState, page } from 'platform/PageState'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { follow, Live } from 'qv_common/websocket/Live'
import { QVTradeRecordModel } from 'qv_trade_base/model/QVTradeRecordModel'
import { localized } from '../../../common/localized'
import type { KLineMarket } from '../KLineMarket'

class HistoryState extends PageState {
  constructor(readonly owner: { market: KLineMarket }) {
    super()
  }

  readonly trades = madeFor(() => new Live(this.owner.market.source.trades))

  override initState(): void {
    follow(this, () => this.trades())
  }
}

/** The latest trades, the newest first. */
export const QVMarketHistoryView = page(
  ({ owner }: { owner: { market: KLineMarket } }) => new HistoryState(owner),
  (state) => {
    const { priceDecimal } = state.owner.market.source
    return (
      <table className="w-full text-12 text-gray02">
        <thead>
          <tr className="h-40 text-left *:font-normal">
            <th className="w-130 pl-15">{localized('时间')}</th>
            <th>{localized('价格')}</th>
            <th className="pr-30 text-right">{localized('数量')}</th>
          </tr>
        </thead>
        <tbody>
          {state.trades().value?.map((trade, place) => (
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
    )
  },
)
