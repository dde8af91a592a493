import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { Reached, RecordRow } from 'qv_common/widgets/RecordRow'
import { FuturesEntrustModel } from 'qv_trade_base/model/FuturesEntrustModel'
import { localized } from '../../assets/localized'
import { DiffContractRemoteService } from '../../calls/DiffContractRemoteService'
import { FuturesFundRemoteService } from '../../calls/FuturesFundRemoteService'
import { FuturesTradeRemoteService } from '../../calls/FuturesTradeRemoteService'
import type { MarginHistoryModel } from '../../model/bills'
import { type FuturesMarginMode, sideText } from '../../model/constant'
import { type TradeHistoryModel, timeText } from '../../model/TradeHistoryModel'
import { openEntrustDetails } from '../../openPages'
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

/** The exchange keeps the last days apart from what is older, and is asked for both in turn. */
export const inRanges = { dataTypes: [0, 1] }
/** These have no name of their own: two are the same when they say the same. */
const likeness = { idOf: (record: unknown) => JSON.stringify(record) }

const modeOf = ({ isIsolated }: RecordFilter): FuturesMarginMode => (isIsolated ? 'isolated' : 'cross')
export const plain = (symbol: string) => symbol.replaceAll('_', '')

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
          { ...inRanges, idOf: ({ id }) => id },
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

/** An order that is over. A tap shows all about one of the futures; those of the second contract have no market id. */
const EntrustHistoryPageItem = observer(({ order, area }: { order: FuturesEntrustModel; area: string }) => {
  const { marketId, marketName, tradeAmount, amount, avgPrice, price, status } = order
  const action = FuturesEntrustModel.actionName(order)
  return (
    <RecordRow
      title={`${plain(marketName)} ${localized(marketId ? '永续' : '差价')}`}
      time={FuturesEntrustModel.time(order)}
      about={<span className={orderColour(order)}>{directionOf(order)}</span>}
      tag={
        <span className={FuturesEntrustModel.isComplete(order) ? 'text-green' : ''}>
          {marketId ? localized(FuturesEntrustModel.optionString(order)) : outcomeText(status)}
        </span>
      }
      lines={[
        [localized('数量'), <Reached key="" value={tradeAmount} of={amount} />],
        [localized('价格'), <Reached key="" value={StringUtil.isZero(avgPrice) ? '--' : avgPrice} of={price} />],
        marketId && [localized('来源'), FuturesEntrustModel.sourceTypeString(order)],
        marketId && action && [localized('类型'), localized(action)],
      ]}
      onTap={marketId ? () => void openEntrustDetails({ order, area }) : undefined}
    />
  )
})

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
          { ...inRanges, ...likeness },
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
  return (
    <RecordRow
      title={`${market} ${localized(level ? '差价' : '永续')}`}
      time={timeText(createTime)}
      about={
        <span className={[1, 4, 5].includes(side) ? 'text-up' : 'text-down'}>
          {sideText(side)} {level && `x${level}`}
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

const marginLabels = ['减少保证金', '增加保证金'] as const

/** Margin that was added to positions or taken out. */
export const QVEntrustMarginPage = page(
  (source: RecordSource) =>
    new ContractRecords<MarginHistoryModel>(
      source,
      (filter, { pageIndex }) =>
        FuturesFundRemoteService.marginHistory(source.currencyType, symbolOf(filter), filter.side, pageIndex),
      likeness,
    ),
  (page) => (
    <ContractRecordsView page={page} market="any" choices={[marginChanges()]}>
      {({ symbol, asset, amount, type, isAuto, positionSide, createTime }, index) => {
        const label = marginLabels[type]
        return (
          <RecordRow
            key={index}
            title={`${plain(symbol)} ${localized('永续')}`}
            time={timeText(createTime)}
            about={
              <span className={['LONG', '做多'].includes(positionSide) ? 'text-up' : 'text-down'}>{positionSide}</span>
            }
            tag={label ? localized(label) : '--'}
            lines={[
              [localized('币种'), asset],
              [localized('数量'), amount],
              [localized('是否自动'), localized(isAuto === 1 ? '是' : '否')],
            ]}
          />
        )
      }}
    </ContractRecordsView>
  ),
)
