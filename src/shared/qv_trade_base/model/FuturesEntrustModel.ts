import { asTextOrEmpty, at, or, type Read, record, truth } from 'platform/read'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { marketCoins } from './marketCoins'

const order = record({
  id: asTextOrEmpty,
  userId: asTextOrEmpty,
  marketId: asTextOrEmpty,
  /** BTC_USDT */
  marketName: asTextOrEmpty,
  action: asTextOrEmpty,
  amount: asTextOrEmpty,
  availableAmount: asTextOrEmpty,
  availableValue: asTextOrEmpty,
  avgPrice: asTextOrEmpty,
  canCancel: or(truth, undefined),
  cancelStatus: asTextOrEmpty,
  /** Milliseconds, like the other times here. */
  createTime: asTextOrEmpty,
  entrustType: asTextOrEmpty,
  leverage: asTextOrEmpty,
  modifyTime: asTextOrEmpty,
  orderCode: asTextOrEmpty,
  price: asTextOrEmpty,
  showStatus: asTextOrEmpty,
  /** 1 and 5 open long, 2 and 6 open short, 3 and 7 close long, 4 and 8 close short. */
  side: asTextOrEmpty,
  sourceType: asTextOrEmpty,
  status: asTextOrEmpty,
  tradeAmount: asTextOrEmpty,
  tradeValue: asTextOrEmpty,
  /** 1 for a purchase. */
  type: asTextOrEmpty,
  value: asTextOrEmpty,
  margin: asTextOrEmpty,
})

/** An order of a contract market, of either back end. */
export type FuturesEntrustModel = ReturnType<typeof order>

/** The first of the members that says something. */
const first =
  (...names: string[]): Read<string> =>
  (map) => {
    const found = names.map((name) => asTextOrEmpty((map as Record<string, unknown>)[name]))
    return found.find((text) => text !== '' && text !== 'null') ?? ''
  }

const secondOrder = record({
  id: at('entrust_id', asTextOrEmpty),
  marketName: at('symbol', asTextOrEmpty),
  leverage: at('level', asTextOrEmpty),
  status: asTextOrEmpty,
  entrustType: at('typ', asTextOrEmpty),
  time: asTextOrEmpty,
  offset: asTextOrEmpty,
  direction: asTextOrEmpty,
})
const amounts = {
  amount: first('entrust_quantity', 'quantity'),
  price: first('limit_price', 'price'),
  avgPrice: first('market_price'),
  tradeAmount: first('market_quantity', 'make_amount'),
}

/** The code of a side in the words of the second contract. */
export const sideCodeOf = (offset: string, direction: string): number =>
  (offset === 'open' ? 1 : 3) + (direction === 'rise' ? 0 : 1)

function fromSecondContract(map: unknown): FuturesEntrustModel {
  const { time, offset, direction, ...known } = secondOrder(map)
  return {
    ...order({}),
    ...known,
    amount: amounts.amount(map),
    price: amounts.price(map),
    avgPrice: amounts.avgPrice(map) || '--',
    tradeAmount: amounts.tradeAmount(map) || '--',
    // It counts seconds.
    createTime: time && `${time}000`,
    side: String(sideCodeOf(offset, direction)),
    type: (offset === 'open') === (direction === 'rise') ? '1' : '-1',
  }
}

const labelOf = <const T extends Record<string, string>, U extends string>(labels: T, code: string, other: U) =>
  (Object.hasOwn(labels, code) ? labels[code] : other) as T[keyof T] | U

const types = {
  trigger_limit: '计划',
  limit: '限价',
  1: '限价',
  market: '市价',
  12: '市价',
  2: '强制减仓',
  3: '强制平仓',
  4: '限价止盈',
  5: '限价止损',
} as const
const statuses = { 1: '待成交', 2: '部分成交', 7: '部分成交', 3: '完全成交', 4: '已撤销', 5: '已撤销' } as const
const actions = {
  11: '对手价',
  12: '最优五档',
  4: 'Only Maker',
  3: 'IOC',
  31: 'IOC',
  32: 'IOC',
  5: 'FOK',
  51: 'FOK',
  52: 'FOK',
} as const
const sources = {
  1: 'WEB',
  2: 'Android',
  3: 'iOS',
  4: 'Rest API',
  5: 'WebSocket API',
  6: 'System',
  7: 'Plan Entrust',
  8: 'Take Profit',
  9: 'Stop Loss',
  10: 'Take Profit and Stop Loss',
} as const

export const FuturesEntrustModel = {
  fromJson: (map: unknown): FuturesEntrustModel =>
    (map as { symbol?: unknown }).symbol == null ? order(map) : fromSecondContract(map),

  isBuy: ({ type }: FuturesEntrustModel): boolean => type === '1',
  // Labels are keys of the contract pages' own texts.
  entrustTypeString2: ({ entrustType }: FuturesEntrustModel) => labelOf(types, entrustType, '限价'),
  optionString: ({ showStatus }: FuturesEntrustModel) => labelOf(statuses, showStatus, '撤销失败'),
  actionName: ({ action }: FuturesEntrustModel) => labelOf(actions, action, ''),
  /** Shown as it is. */
  sourceTypeString: ({ sourceType }: FuturesEntrustModel) => labelOf(sources, sourceType, '--'),
  time: ({ createTime }: FuturesEntrustModel): string =>
    createTime ? QVDateUtils.formatTimestamp(Number(createTime), { pattern: 'MM-dd HH:mm:ss' }) : '--',

  /** Some of it is filled, or all. */
  isComplete: ({ showStatus }: FuturesEntrustModel): boolean => ['2', '3', '7'].includes(showStatus),
  /** It leaves the list of open orders. */
  isWcQx: ({ showStatus }: FuturesEntrustModel): boolean => showStatus === '2' || showStatus === '5',
  /** The filled part, from 0 to 1. Without a readable amount the order counts as one piece. */
  progress: ({ tradeAmount, amount }: FuturesEntrustModel): number =>
    Number(amount || 1) === 0 ? 0 : Number(StringUtil.divideDecStr(tradeAmount, amount)),
  currencyName: ({ marketName }: FuturesEntrustModel): string => marketCoins(marketName).currencyName,
  exchangeName: ({ marketName }: FuturesEntrustModel): string => marketCoins(marketName).exchangeName,
}
