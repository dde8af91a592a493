import { observer } from 'mobx-react-lite'
import { CommonOrderFilter } from 'qv_common/dialog/CommonOrderFilter'
import type { CoinChoice } from 'qv_common/dialog/OrderFilterModel'
import { pushPage } from 'qv_common/navigator/QVNavigator'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import type { QVTradeType } from '../../../common/constant'
import { localized } from '../../../common/localized'
import { type Asked, type EntrustFilter, requestHistoryEntrustData } from '../../../common/RemoteServiceEntrust'
import type { QVEntrustModel } from '../../../model/QVEntrustModel'
import { searchMarket } from '../../pickers'
import { EntrustRecords } from './EntrustRecords'
import { QVEntrustPageHistoryItem } from './QVEntrustPageHistoryItem'

const sides = { all: '全部', buy: '买入', sell: '卖出' } as const

export class QVEntrustHistoryPageState extends EntrustRecords {
  protected request(filter: EntrustFilter, asked: Asked) {
    return requestHistoryEntrustData(filter, asked)
  }

  /** Limits the list to some days, a side and a market. */
  async filterButtonOnTap(): Promise<void> {
    const time = await CommonOrderFilter.show(this.choice.time, {
      selectCoinCallBackFn: selectMarket,
      orderSearchTypeList: (['all', 'buy', 'sell'] as const).map((type) => ({ type, name: localized(sides[type]) })),
    })
    if (!time) return
    const { cShowName: currency = '', fShowName: exchange = '', orderType } = time
    await this.choose(
      { time, currency, exchange, tradeType: (orderType?.type ?? 'all') as QVTradeType },
      { stays: true },
    )
  }

  openOrder(order: QVEntrustModel): void {
    void pushPage('QVEntrustDetailPage', async () => {
      const { QVEntrustDetailPage } = await import('../QVEntrustDetailPage')
      return <QVEntrustDetailPage data={order} category={this.category} />
    })
  }
}

async function selectMarket(): Promise<CoinChoice | undefined> {
  const market = await searchMarket('spot')
  return market && { cShowName: market.currency, fShowName: market.exchange }
}

/** The orders of an account that are over. */
export const QVEntrustHistoryPage = observer(({ state }: { state: QVEntrustHistoryPageState }) => (
  <PagedListView list={state.list}>
    {(order) => <QVEntrustPageHistoryItem key={order.entrustId} model={order} onTap={() => state.openOrder(order)} />}
  </PagedListView>
))
