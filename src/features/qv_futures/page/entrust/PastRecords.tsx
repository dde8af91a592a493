import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { pushPage } from 'qv_common/navigator/QVNavigator'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { Reached, RecordRow } from 'qv_common/widgets/RecordRow'
import { Localized } from 'qv_localizable/Localized'
import { FuturesEntrustModel } from 'qv_trade_base/model/FuturesEntrustModel'
import type { FuturesMarginMode } from '../../common/constant'
import { DiffContractRemoteService } from '../../common/DiffContractRemoteService'
import { FuturesFundRemoteService } from '../../common/FuturesFundRemoteService'
import { FuturesTradeRemoteService } from '../../common/FuturesTradeRemoteService'
import { localized } from '../../common/localized'
import { FuturesBillModel, type MarginHistoryModel } from '../../model/bills'
import { type TradeHistoryModel, timeText } from '../../model/TradeHistoryModel'
import {
  byTime,
  ContractRecords,
  ContractRecordsView,
  type RecordFilter,
  type RecordSource,
  symbolOf,
} from './ContractRecords'
import { marginChanges, marginModes, outcomes, outcomeText, sides, tradeTypes } from './filters'
import { directionOf, orderColour } from './OrderItems'

const inRanges = { inRanges: true }
const modeOf = ({ isIsolated }: RecordFilter): FuturesMarginMode => (isIsolated ? 'isolated' : 'cross')
const plain = (symbol: string) => symbol.replaceAll('_', '')

/** Orders that are over. */
export const QVEntrustHistoryPage = page(
  (source: RecordSource) =>
    source.type === 1
      ? new ContractRecords<FuturesEntrustModel>(
          source,
          (filter, { pageIndex, dataType }) =>
            FuturesTradeRemoteService.getHistoryOrders(source.currencyType, symbolOf(filter), filter.side, {
              dateRange: dataType,
              pageNum: pageIndex,
            }),
          inRanges,
        )
      : new ContractRecords<FuturesEntrustModel>(source, async (filter, { perId }) =>
          byTime(
            await DiffContractRemoteService.historyEntrust(modeOf(filter), symbolOf(filter), filter.status, perId),
          ),
        ),
  (page, { type }) => (
    <ContractRecordsView
      page={page}
      market={type === 1 ? 'one' : undefined}
      choices={type === 1 ? [tradeTypes()] : [marginModes(), outcomes()]}
    >
      {(order) => <EntrustHistoryPageItem key={order.id} order={order} area={page.source.currencyType} />}
    </ContractRecordsView>
  ),
)

const isFutures = ({ marketId }: FuturesEntrustModel) => marketId !== ''

/** An order that is over. A tap shows all about one of the futures back end. */
const EntrustHistoryPageItem = observer(({ order, area }: { order: FuturesEntrustModel; area: string }) => {
  const { marketName, tradeAmount, amount, avgPrice, price, status } = order
  const isOwn = isFutures(order)
  const action = FuturesEntrustModel.actionName(order)
  const openDetails = () =>
    pushPage('QVEntrustDetailsPage', async () => {
      const { QVEntrustDetailsPage } = await import('./QVEntrustDetailsPage')
      return <QVEntrustDetailsPage order={order} area={area} />
    })
  return (
    <RecordRow
      title={`${plain(marketName)} ${localized(isOwn ? '永续' : '差价')}`}
      time={FuturesEntrustModel.time(order)}
      about={<span className={orderColour(order)}>{directionOf(order)}</span>}
      tag={
        <span className={FuturesEntrustModel.isComplete(order) ? 'text-green' : ''}>
          {isOwn ? localized(FuturesEntrustModel.optionString(order)) : outcomeText(status)}
        </span>
      }
      lines={[
        [localized('数量'), <Reached key="" value={tradeAmount} of={amount} />],
        [localized('价格'), <Reached key="" value={StringUtil.isZero(avgPrice) ? '--' : avgPrice} of={price} />],
        isOwn && [localized('来源'), FuturesEntrustModel.sourceTypeString(order)],
        isOwn && action && [localized('类型'), localized(action)],
      ]}
      onTap={isOwn ? () => void openDetails() : undefined}
    />
  )
})

const sideTexts = ['--', '开多', '开空', '平多', '平空', '开多', '开空', '平多', '平空'] as const

/** What was traded; of the second contract, with the leverage. */
export const QVTradeHistoryPage = page(
  (source: RecordSource) =>
    source.type === 1
      ? new ContractRecords<TradeHistoryModel>(
          source,
          (filter, { pageIndex, dataType }) =>
            FuturesTradeRemoteService.getTradeHistory(source.currencyType, symbolOf(filter), filter.side, {
              dateRange: dataType,
              pageNum: pageIndex,
            }),
          inRanges,
        )
      : new ContractRecords<TradeHistoryModel>(source, async (filter, { perId }) =>
          byTime(await DiffContractRemoteService.historyOrder(modeOf(filter), symbolOf(filter), perId)),
        ),
  (page, { type }) => (
    <ContractRecordsView
      page={page}
      market={type === 1 ? 'one' : undefined}
      choices={type === 1 ? [sides()] : [marginModes()]}
    >
      {(fill, index) => <TradeHistoryPageItem key={index} fill={fill} market={plain(symbolOf(page.records.filter))} />}
    </ContractRecordsView>
  ),
)

const TradeHistoryPageItem = observer(({ fill, market }: { fill: TradeHistoryModel; market: string }) => {
  const { level, side, price, amount, feeAmount, feeCurrency, relizedPnl, createTime } = fill
  const text = sideTexts[side] ?? '--'
  return (
    <RecordRow
      title={`${market} ${localized(level ? '差价' : '永续')}`}
      time={timeText(createTime)}
      about={
        <span className={[1, 4, 5].includes(side) ? 'text-up' : 'text-down'}>
          {text === '--' ? text : localized(text)} {level && `x${level}`}
        </span>
      }
      lines={[
        [localized('价格'), price],
        [localized('成交数量'), amount],
        [localized('手续费') + feeCurrency, feeAmount],
        relizedPnl && [localized('已实现盈亏') + feeCurrency, relizedPnl],
      ]}
    />
  )
})

/** Margin that was added to positions or taken out. */
export const QVEntrustMarginPage = page(
  (source: RecordSource) =>
    new ContractRecords<MarginHistoryModel>(source, (filter, { pageIndex }) =>
      FuturesFundRemoteService.marginHistory(source.currencyType, symbolOf(filter), filter.side, pageIndex),
    ),
  (page) => (
    <ContractRecordsView page={page} market="any" choices={[marginChanges()]}>
      {({ symbol, asset, amount, type, isAuto, positionSide, createTime }, index) => (
        <RecordRow
          key={index}
          title={`${plain(symbol)} ${localized('永续')}`}
          time={timeText(createTime)}
          about={
            <span className={['LONG', '做多'].includes(positionSide) ? 'text-up' : 'text-down'}>{positionSide}</span>
          }
          tag={type === 1 ? localized('增加保证金') : type === 0 ? localized('减少保证金') : '--'}
          lines={[
            [localized('币种'), asset],
            [localized('数量'), amount],
            [localized('是否自动'), localized(isAuto === 1 ? '是' : '否')],
          ]}
        />
      )}
    </ContractRecordsView>
  ),
)

const billTexts: Record<string, readonly [chinese: string, other: string]> = {
  fee: ['手续费', 'Fee'],
  capital: ['资金费用', 'Capital'],
  fee_ret: ['UTN手续费抵扣', 'UTN Fee Deduction'],
  earning: ['收益', 'Earning'],
  cash: ['保证金', 'Cash'],
  transfer: ['划转', 'Transfer'],
  commission: ['返佣', 'Commission'],
  air_drop: ['空投', 'Air Drop'],
}

class BillRecords extends ContractRecords<FuturesBillModel> {
  types: Awaited<ReturnType<typeof FuturesFundRemoteService.getBillTypes>> = new Map()

  constructor(source: RecordSource) {
    const { type, currencyType, futuresAccountType, exchange } = source
    if (type !== 1)
      super(source, async (_, { perId }) => byTime(await DiffContractRemoteService.walletHistory(exchange, perId)))
    else
      super(
        source,
        (_, { pageIndex, dataType }) =>
          FuturesFundRemoteService.getBill(currencyType, futuresAccountType, {
            isHistory: dataType,
            pageNum: pageIndex,
          }),
        inRanges,
      )
  }

  override async initState(): Promise<void> {
    if (this.source.type === 1)
      this.types = new Map(await FuturesFundRemoteService.getBillTypes(this.source.currencyType))
  }

  /** The exchange names the kinds of its own bills. One that it does not know has no name. */
  typeText({ id, type }: FuturesBillModel): string {
    const isChinese = Localized.language === 'zh'
    if (!id) return billTexts[type]?.[isChinese ? 0 : 1] ?? ''
    return this.types.get(type)?.[isChinese ? 'cnDesc' : 'enDesc'] ?? ''
  }
}

/** What came to the account and what went. */
export const QVBillPage = page(
  (source: RecordSource) => new BillRecords(source),
  (page) => (
    <ContractRecordsView page={page}>
      {(bill, index) => (
        <RecordRow
          key={index}
          title={bill.unit.toUpperCase()}
          time={timeText(bill.createTime)}
          lines={[
            [localized('类型'), page.typeText(bill)],
            bill.symbol && [localized('合约'), plain(bill.symbol)],
            [localized('总额'), `${FuturesBillModel.changeAmount1(bill)} ${bill.unit.toUpperCase()}`],
          ]}
        />
      )}
    </ContractRecordsView>
  ),
)
