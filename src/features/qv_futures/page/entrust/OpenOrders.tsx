import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import type { FuturesEntrustModel } from 'qv_trade_base/model/FuturesEntrustModel'
import { futuresEventBus, PushRefreshRecordEvent } from '../../common/events'
import { FuturesTradeRemoteService } from '../../common/FuturesTradeRemoteService'
import { localized } from '../../common/localized'
import type { AlgosEntrustFuturesModel } from '../../model/AlgosEntrustFuturesModel'
import { ContractRecords, ContractRecordsView, type RecordSource, symbolOf } from './ContractRecords'
import { sides, tradeTypes } from './filters'
import { EntrustAlgosPageItem, EntrustUndonePageItem } from './OrderItems'

/** After a cancellation the trading page reloads its orders, and the list the rows that it shows. */
async function revoke<T>({ records }: ContractRecords<T>, act: Promise<boolean>): Promise<void> {
  if (!(await act)) return
  futuresEventBus.fire(new PushRefreshRecordEvent())
  await records.list.renew()
}

/** The orders that wait to be filled. */
export const QVEntrustUndonePage = page(
  (source: RecordSource) =>
    new ContractRecords<FuturesEntrustModel>(source, (filter, { pageIndex }) =>
      FuturesTradeRemoteService.getUndoneOrders(source.currencyType, symbolOf(filter), {
        type: filter.side,
        pageNum: Number(pageIndex),
      }),
    ),
  (page, { currencyType }) => (
    <ContractRecordsView page={page} market="one" choices={[tradeTypes()]} action={<RevokeAll page={page} />}>
      {(order) => (
        <EntrustUndonePageItem
          key={order.id}
          order={order}
          onRevoke={() =>
            void revoke(page, FuturesTradeRemoteService.cancelOrder(currencyType, order.marketId, order.id))
          }
        />
      )}
    </ContractRecordsView>
  ),
)

const RevokeAll = observer(({ page }: { page: ContractRecords<FuturesEntrustModel> }) => {
  const { filter, list } = page.records
  if (!list.recordList?.length) return
  return (
    <CommonButton
      buttonSize="SMALLER"
      look="gray"
      className="px-10"
      onClick={() =>
        void revoke(page, FuturesTradeRemoteService.cancelAllOrders(page.source.currencyType, symbolOf(filter)))
      }
    >
      {localized('撤销全部')}
    </CommonButton>
  )
})

/** The orders that wait for a price, and those that did: plan orders, or what ends a position. */
export const QVEntrustAlgoPage = page(
  ({ isPlanOrder, ...source }: RecordSource & { isPlanOrder: boolean }) =>
    new ContractRecords<AlgosEntrustFuturesModel>(source, (filter, { pageIndex }) =>
      FuturesTradeRemoteService.getOrderAlgos(source.currencyType, symbolOf(filter), isPlanOrder ? '1' : '2', {
        side: filter.side,
        pageNum: Number(pageIndex),
      }),
    ),
  (page, { currencyType }) => (
    <ContractRecordsView page={page} market="one" choices={[sides()]}>
      {(order) => (
        <EntrustAlgosPageItem
          key={order.id}
          order={order}
          onRevoke={() =>
            void revoke(page, FuturesTradeRemoteService.cancelAlgos(currencyType, order.symbol, [order.id]))
          }
        />
      )}
    </ContractRecordsView>
  ),
)
