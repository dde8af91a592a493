import { observer } from 'mobx-react-lite'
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

  openOrder(order: QVEntrustModel): void {
    void openEntrustDetailPage({ data: order, category: this.category })
  }
}

/** The orders of an account that are over. */
export const QVEntrustHistoryPage = observer(({ state }: { state: QVEntrustHistoryPageState }) => (
  <PagedListView list={state.list}>
    {(order) => <QVEntrustPageHistoryItem key={order.entrustId} model={order} onTap={() => state.openOrder(order)} />}
  </PagedListView>
))
