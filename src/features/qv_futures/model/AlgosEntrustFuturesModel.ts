import { asTextOrEmpty, at, record, truth } from 'platform/read'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { sideCodeOf } from 'qv_trade_base/model/FuturesEntrustModel'
import { localized } from '../assets/localized'

const algo = record({
  id: asTextOrEmpty,
  marketId: asTextOrEmpty,
  /** BTC_USDT */
  symbol: asTextOrEmpty,
  /** 1 and 5 open long, 2 and 6 open short, 3 and 7 close long, 4 and 8 close short. */
  side: asTextOrEmpty,
  /** 1 for a plan order, 2 for one that takes a profit or ends a loss. */
  orderType: asTextOrEmpty,
  /** 1 takes a profit, 2 ends a loss, 3 is a plan. */
  bizType: asTextOrEmpty,
  /** 1 limit, 2 market. */
  action: asTextOrEmpty,
  /** The price that triggers: 1 the mark price, 2 the last one. */
  priceType: asTextOrEmpty,
  /** Empty for the whole position. */
  amount: asTextOrEmpty,
  tradedAmount: asTextOrEmpty,
  algoPrice: asTextOrEmpty,
  triggerPrice: asTextOrEmpty,
  status: asTextOrEmpty,
  canCancel: truth,
  /** Milliseconds. */
  createTime: asTextOrEmpty,
  errorDesc: asTextOrEmpty,
  leverage: asTextOrEmpty,
})

/** An order of either contract back end that waits for a price. */
export type AlgosEntrustFuturesModel = ReturnType<typeof algo>

const second = record({
  id: at('entrust_id', asTextOrEmpty),
  symbol: asTextOrEmpty,
  leverage: at('level', asTextOrEmpty),
  amount: at('quantity', asTextOrEmpty),
  triggerPrice: at('trigger_price', asTextOrEmpty),
  algoPrice: at('limit_price', asTextOrEmpty),
  time: asTextOrEmpty,
  offset: asTextOrEmpty,
  direction: asTextOrEmpty,
})

function fromSecondContract(map: unknown): AlgosEntrustFuturesModel {
  const { time, offset, direction, ...known } = second(map)
  return {
    ...algo({ canCancel: true, bizType: '3', action: '1', status: '1' }),
    ...known,
    // It counts seconds.
    createTime: time.length < 14 ? `${time}000` : time,
    side: String(sideCodeOf(offset, direction)),
  }
}

const kinds = { 1: '止盈', 2: '止损', 3: '计划' } as const
const actions = { 1: '限价', 2: '市价' } as const
const prices = { 1: '标记价格', 2: '最新价格' } as const
const statuses = { 1: '撤销', 2: '已撤销', 3: '已触发', 5: '已完成' } as const

const label = (labels: Record<string, Parameters<typeof localized>[0]>, code: string) =>
  labels[code] ? localized(labels[code]) : '--'

export const AlgosEntrustFuturesModel = {
  fromJson: (map: unknown): AlgosEntrustFuturesModel =>
    (map as { entrust_id?: unknown }).entrust_id == null ? algo(map) : fromSecondContract(map),

  isBuy: ({ side }: AlgosEntrustFuturesModel): boolean => ['1', '4', '5'].includes(side),
  bizTypeString: ({ bizType }: AlgosEntrustFuturesModel): string => label(kinds, bizType),
  actionString: ({ action }: AlgosEntrustFuturesModel): string => label(actions, action),
  priceTypeString: ({ priceType }: Pick<AlgosEntrustFuturesModel, 'priceType'>): string => label(prices, priceType),
  statusString: ({ status }: AlgosEntrustFuturesModel): string =>
    localized(statuses[status as unknown as keyof typeof statuses] ?? '委托失败'),
  progress: ({ tradedAmount, amount }: AlgosEntrustFuturesModel): number =>
    StringUtil.isZero(amount) ? 0 : Number(StringUtil.divideDecStr(tradedAmount, amount)),
  time: ({ createTime }: AlgosEntrustFuturesModel): string =>
    createTime ? QVDateUtils.formatTimestamp(Number(createTime), { pattern: 'MM-dd HH:mm:ss' }) : '--',
}
