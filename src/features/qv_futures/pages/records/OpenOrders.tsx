import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { revoked } from 'qv_trade_base/common/revoked'
import type { FuturesEntrustModel } from 'qv_trade_base/model/FuturesEntrustModel'
import { localized } from '../../assets/localized'
import { FuturesTradeRemoteService } from '../../calls/FuturesTradeRemoteService'
import type { AlgosEntrustFuturesModel } from '../../model/AlgosEntrustFuturesModel'
import { futuresEventBus, PushRefreshRecordEvent } from '../../stores/events'
import { ContractRecords, ContractRecordsView, type RecordSource, symbolOf } from './ContractRecords'
import { sides, tradeTypes } from './filters'
import { EntrustAlgosPageItem, EntrustUndonePageItem } from './OrderItems'

const idOf = ({ id }: { id: string }) => id

/** This list is renewed by itself. The trading page has one of them, too. */
const revoke = <T,>({ records }: ContractRecords<T>, act: Promise<boolean>, drop?: () => void): Promise<void> =>
  revoked(
    act,
    () => {
      futuresEventBus.fire(new PushRefreshRecordEvent())
      return records.list.settled()
    },
    drop,
  )

/** The orders that wait to be filled. */
export const QVEntrustUndonePage = page(
  (source: RecordSource) =>
    new ContractRecords<FuturesEntrustModel>(
      source,
      (filter, { pageIndex }) =>
        FuturesTradeRemoteService.getUndoneOrders(source.currencyType, symbolOf(filter), {
          type: filter.side,
          pageNum: Number(pageIndex),
        }),
      { idOf, mayShrink: true },
    ),
  (page, { currencyType }) => (
    <ContractRecordsView page={page} market="one" choices={[tradeTypes()]} action={<RevokeAll page={page} />}>
      {(order) => (
        <EntrustUndonePageItem
          key={order.id}
          order={order}
          onRevoke={() => {
            const { list } = page.records
            const cancelled = FuturesTradeRemoteService.cancelOrder(currencyType, order.marketId, order.id)
            return revoke(page, cancelled, () => list.drop(order))
          }}
        />
      )}
    </ContractRecordsView>
  ),
)

/** It is about the whole market, also while the list shows one side only: then the user is asked first. */
async function entrustRevokeAllOnPress(page: ContractRecords<FuturesEntrustModel>): Promise<void> {
  const { filter } = page.records
  const symbol = symbolOf(filter)
  const question = localized('将撤销${market}的全部委托，包括买单和卖单。', { '${market}': symbol.replace('_', '/') })
  if (filter.side && !(await QVCommonHintDialog.showDefaultWithIcon({ content: question }))) return
  await revoke(page, FuturesTradeRemoteService.cancelAllOrders(page.source.currencyType, symbol))
}

const RevokeAll = observer(
  ({ page }: { page: ContractRecords<FuturesEntrustModel> }) =>
    !!page.records.list.recordList?.length && (
      <CommonButton
        buttonSize="SMALLER"
        look="gray"
        className="relative px-10 after:absolute after:-inset-6"
        onClick={() => void entrustRevokeAllOnPress(page)}
      >
        {localized('撤销全部')}
      </CommonButton>
    ),
)

/** The orders that wait for a price, and those that did: plan orders, or what ends a position. */
export const QVEntrustAlgoPage = page(
  ({ isPlanOrder, ...source }: RecordSource & { isPlanOrder: boolean }) =>
    new ContractRecords<AlgosEntrustFuturesModel>(
      source,
      (filter, { pageIndex }) =>
        FuturesTradeRemoteService.getOrderAlgos(source.currencyType, symbolOf(filter), isPlanOrder ? '1' : '2', {
          side: filter.side,
          pageNum: Number(pageIndex),
        }),
      { idOf },
    ),
  (page, { currencyType }) => (
    <ContractRecordsView page={page} market="one" choices={[sides()]}>
      {(order) => (
        <EntrustAlgosPageItem
          key={order.id}
          order={order}
          onRevoke={() => revoke(page, FuturesTradeRemoteService.cancelAlgos(currencyType, order.symbol, [order.id]))}
        />
      )}
    </ContractRecordsView>
  ),
)
