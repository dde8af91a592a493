import { lastDayOf } from 'qv_common/dialog/OrderFilterModel'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { sameUser } from 'qv_common/model/currentUser'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { withLoading } from 'qv_common/network/withLoading'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { FilteredList, type SheetFilter } from 'qv_common/widgets/FilteredList'
import { HighlightedText } from 'qv_common/widgets/HighlightedText'
import { PagedList } from 'qv_common/widgets/PagedList'
import { revoked } from 'qv_trade_base/common/revoked'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import { searchMarket } from '../../actions/pickers'
import { localized } from '../../assets/localized'
import { byEntrustId, type Pair, type requestEntrustData } from '../../calls/orderRecords'
import { requestCancelAllEntrust, requestCancelEach, requestCancelEntrust } from '../../calls/orders'
import type { QVEntrustType, QVTradeType } from '../../model/constant'
import { QVEntrustModel } from '../../model/QVEntrustModel'

const allSides = ['all', 'buy', 'sell'] as const

interface Filter extends Pair, SheetFilter {
  tradeType: QVTradeType
}

/** Limit orders or plan orders. */
interface Kind {
  entrustType: QVEntrustType
  request: typeof requestEntrustData
  /** "All orders", "Buy orders" … */
  sideText: (side: QVTradeType) => string
}

export interface OpenEntrustOptions {
  useCustomConfig?: boolean
}

/** Orders that the user can take back: one, or all that the list stands for. Then each list of orders renews itself. */
export class OpenEntrustRecords extends FilteredList<Filter, QVEntrustModel> {
  /** `from` is the market that the user comes from; with `useCustomConfig` the list begins with its orders alone. */
  constructor(
    readonly kind: Kind,
    private readonly category: TransactionCategory,
    from: Pair,
    { useCustomConfig }: OpenEntrustOptions = {},
  ) {
    const { currency, exchange } = useCustomConfig ? from : { currency: '', exchange: '' }
    super({ currency, exchange, tradeType: 'all' }, (filter) => {
      const wanted = { ...filter, category, start: filter.startTime }
      return new PagedList((page) => kind.request({ ...wanted, end: lastDayOf(filter) }, from, page), byEntrustId)
    })
  }

  get marketText(): string {
    const { currency, exchange } = this.filter
    return currency && exchange ? `${currency}/${exchange}` : localized('所有币对')
  }

  async tradeSideFilterOnTap(): Promise<void> {
    const items = allSides.map((side) => ({ identify: side, text: this.kind.sideText(side) }))
    const tradeType = await QVActionDialog.show<QVTradeType>(items, this.filter.tradeType)
    if (tradeType && tradeType !== this.filter.tradeType) await this.choose({ tradeType }, { undoes: true })
  }

  async marketFilterOnTap(): Promise<void> {
    const market = await searchMarket(this.category)
    if (market) await this.choose(market, { undoes: true })
  }

  entrustRevokeOnPress(order: QVEntrustModel): Promise<void> {
    const { list, kind } = this
    // A trigger order stays, as a cancelled one.
    const drop = kind.entrustType === 'limit' ? () => list.drop(order) : undefined
    return revoked(requestCancelEntrust(idOf(order), kind.entrustType), () => this.list.settled(), drop)
  }

  async revokeAllOnTap(): Promise<void> {
    // A filter chosen before may still be on its way, or be undone.
    const { filter, list } = this
    const [isHere, isTheirs] = [stillHere(), sameUser()]
    // Asked for all sales the exchange would cancel what buys, too; and it lists by its own days, but cancels by the phone's.
    const isOneByOne = filter.tradeType === 'sell' || !!filter.startTime
    const shown = list.recordList?.filter(QVEntrustModel.canCancel)
    // Otherwise those shown will do, unless there are none among them.
    const isEnough = !isOneByOne && shown && (shown.length > 0 || !list.hasMore)
    const orders = isEnough ? shown : await withLoading(true, () => this.allOrders(filter))
    if (!isHere()) return
    if (!orders) {
      CommonToast.show(localized('委托未能加载，没有撤销任何委托'))
      return
    }
    const isPlan = this.kind.entrustType === 'plan'
    if (!orders.length && isPlan) return
    const count = `${orders.length}${isEnough && list.hasMore ? '+' : ''}`
    const question = isPlan ? '撤销全部${amount}笔计划委托' : '撤销全部${amount}笔委托'
    const text = localized(question, { '${amount}': `\${${count}}` })
    if (!(await QVCommonHintDialog.showDefaultWithIcon({ contentView: <HighlightedText text={text} /> }))) return
    // Another user may be there after the question.
    if (!isTheirs()) return
    await (isOneByOne ? this.revokeEach(orders) : this.revokeAll(filter))
    await this.list.settled()
  }

  /** Also those that have not been scrolled to. */
  private revokeAll(filter: Filter): Promise<boolean> {
    const { currency, exchange, tradeType } = filter
    return requestCancelAllEntrust({
      category: this.category,
      currency,
      exchange,
      tradeType: tradeType === 'buy' ? 'buy' : 'all',
      isPlan: this.kind.entrustType === 'plan',
    })
  }

  private async revokeEach(orders: readonly QVEntrustModel[]): Promise<void> {
    const [isHere, isTheirs] = [stillHere(), sameUser()]
    const errors = await withLoading(true, () => requestCancelEach(orders.map(idOf), this.kind.entrustType))
    if (!isTheirs()) return
    const refused = errors.filter(({ mayBeDone }) => !mayBeDone)
    const unanswered = errors.length - refused.length
    const say = (text: Parameters<typeof localized>[0], count: number) =>
      localized(text, { '${amount}': String(count) })
    const done = say('已撤销${amount}笔委托', orders.length - errors.length)
    if (!errors.length) {
      CommonToast.show(done)
      return
    }
    const lines = [done]
    if (refused.length)
      lines.push(say('${amount}笔未撤销：', refused.length), ...new Set(refused.map(({ message }) => message)))
    if (unanswered) lines.push(say('${amount}笔未收到答复，请查看列表', unanswered))
    const content = lines.join('\n')
    // Who doesn't know what stands has to hear it, wherever they have gone.
    if (unanswered || isHere()) await QVCommonHintDialog.show({ content })
    else CommonToast.show(content)
  }

  /** All that can be cancelled, also where nobody has scrolled to; nothing when a page fails. */
  private async allOrders(filter: Filter): Promise<QVEntrustModel[] | undefined> {
    const list = this.listOf(filter)
    let hasCome = await list.onRefresh()
    while (hasCome && list.hasMore) hasCome = await list.onLoading()
    return hasCome ? list.recordList?.filter(QVEntrustModel.canCancel) : undefined
  }
}

const idOf = (order: QVEntrustModel) => ({
  currency: QVEntrustModel.currency(order),
  exchange: QVEntrustModel.exchange(order),
  entrustId: order.entrustId,
})
