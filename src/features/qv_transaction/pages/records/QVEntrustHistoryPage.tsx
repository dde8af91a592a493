import { PageState, page } from 'platform/PageState'
import { lastDayOf } from 'qv_common/dialog/OrderFilterModel'
import { SheetFilteredList } from 'qv_common/widgets/FilteredList'
import { PagedList } from 'qv_common/widgets/PagedList'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import { localized } from '../../assets/localized'
import { byEntrustId, requestHistoryEntrustData } from '../../calls/orderRecords'
import type { QVTradeType } from '../../model/constant'
import type { QVEntrustModel } from '../../model/QVEntrustModel'
import { openEntrustDetailPage } from '../../openPages'
import { selectMarket } from './coinChoices'
import { QVEntrustPageHistoryItem } from './QVEntrustPageHistoryItem'

const sides = { all: '全部', buy: '买入', sell: '卖出' } as const

export class QVEntrustHistoryPageState extends SheetFilteredList<QVEntrustModel> {
  /** Orders have been cancelled since it was loaded. */
  #outdated?: PagedList<QVEntrustModel>

  constructor(readonly category: TransactionCategory) {
    super(
      (filter) => {
        const { cShowName: currency = '', fShowName: exchange = '', startTime: start, orderType } = filter
        const tradeType = (orderType?.type ?? 'all') as QVTradeType
        const wanted = { category, currency, exchange, start, tradeType }
        return new PagedList(
          (page) => requestHistoryEntrustData({ ...wanted, end: lastDayOf(filter) }, page),
          byEntrustId,
        )
      },
      () => ({
        selectCoinCallBackFn: () => selectMarket('spot'),
        orderSearchTypeList: (['all', 'buy', 'sell'] as const).map((type) => ({ type, name: localized(sides[type]) })),
      }),
    )
  }

  readonly outdate = (): void => {
    this.#outdated = this.list
  }

  /** For when it comes into view. What was never shown loads by itself. */
  async renewOutdated(): Promise<void> {
    const { list } = this
    const isOutdated = this.#outdated === list && list.recordList
    this.#outdated = undefined
    if (isOutdated && !(await list.renew())) this.#outdated = list
  }

  openOrder(order: QVEntrustModel): void {
    void openEntrustDetailPage({ data: order, category: this.category })
  }
}

class QVEntrustHistoryViewState extends PageState {
  constructor(private readonly records: QVEntrustHistoryPageState) {
    super()
  }

  override initState(): void {
    this.whileVisible(
      () => [],
      () => void this.records.renewOutdated(),
    )
  }
}

/** The orders of an account that are over. */
export const QVEntrustHistoryPage = page(
  ({ state }: { state: QVEntrustHistoryPageState }) => new QVEntrustHistoryViewState(state),
  (_, { state }) => (
    <PagedListView list={state.list}>
      {(order) => <QVEntrustPageHistoryItem key={order.entrustId} model={order} onTap={() => state.openOrder(order)} />}
    </PagedListView>
  ),
)
