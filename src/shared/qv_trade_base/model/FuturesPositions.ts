import { asTextOrDashes, asTextOrEmpty, at, record } from 'platform/read'
import { NumUtil } from 'qv_common/utils/NumUtil'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { marketCoins } from './marketCoins'

const both = {
  userId: asTextOrEmpty,
  marketId: asTextOrEmpty,
  liquidateLevel: asTextOrEmpty,
  autoLightenRatio: asTextOrEmpty,
  status: asTextOrEmpty,
  createTime: asTextOrEmpty,
  freezeAmount: asTextOrEmpty,
  appendAmount: asTextOrEmpty,
  marginAppendCount: asTextOrEmpty,
  /** Above 0 where margin is added by itself. */
  originAppendAmount: asTextOrEmpty,
}
const position = record({
  ...both,
  id: asTextOrEmpty,
  /** BTC_USDT */
  marketName: asTextOrEmpty,
  leverage: asTextOrEmpty,
  liquidatePrice: asTextOrEmpty,
  /** 1 for isolated margin. */
  marginMode: asTextOrEmpty,
  /** 1 for long, 0 for short; 2 in one-way mode, where the sign of the amount tells. */
  side: asTextOrEmpty,
  amount: asTextOrEmpty,
  avgPrice: asTextOrEmpty,
  margin: asTextOrEmpty,
  /** As a fraction. */
  marginRate: asTextOrEmpty,
  unrealizedPnl: asTextOrEmpty,
  /** These two come from the second back end only. */
  mode: asTextOrEmpty,
  tagPrice: asTextOrEmpty,
})
const secondPosition = record({
  ...both,
  id: at('oder_id', asTextOrEmpty),
  marketName: at('symbol', asTextOrEmpty),
  mode: asTextOrEmpty,
  leverage: at('level', asTextOrEmpty),
  liquidatePrice: at('forecast_close_price', asTextOrDashes),
  marginMode: at('mode', (mode) => (mode === 'isolated' ? '1' : '2')),
  side: at('direction', (direction) => (direction === 'rise' ? '1' : '0')),
  amount: at('quantity', asTextOrEmpty),
  avgPrice: at('open_price', asTextOrEmpty),
  margin: at('cash', asTextOrEmpty),
  marginRate: at('cash_rate', asTextOrEmpty),
  unrealizedPnl: at('earning', asTextOrEmpty),
  tagPrice: at('tag_price', asTextOrEmpty),
})

/** An open position of a contract market, of either back end. */
export type FuturesPositions = ReturnType<typeof position>

/** What the price has gained since the position was opened, per piece; nothing while a price is missing. */
function gain(position: FuturesPositions, price: string) {
  if (!StringUtil.isNum(price) || !StringUtil.isNum(position.avgPrice)) return
  const rise = NumUtil.subtractDecStr(price, position.avgPrice)
  return FuturesPositions.isShort(position) ? rise.times(minusOne) : rise
}
const minusOne = NumUtil.subtractDecStr(0, 1)

export const FuturesPositions = {
  fromJson: (map: unknown): FuturesPositions =>
    (map as { oder_id?: unknown }).oder_id == null ? position(map) : secondPosition(map),

  isShort: ({ side, amount }: FuturesPositions): boolean => side === '0' || amount.startsWith('-'),
  isOneWay: ({ side }: FuturesPositions): boolean => side === '2',
  isAppend: ({ originAppendAmount }: FuturesPositions): boolean =>
    StringUtil.greaterThanDecStr(originAppendAmount, '0'),
  /** Traded with play money. */
  isDemo: ({ marketName }: FuturesPositions): boolean => marketCoins(marketName).exchangeName.toLowerCase() === 'kusd',
  /** The size without its sign. */
  amountZ: ({ amount }: FuturesPositions): string => amount.replace(/^-/, ''),
  currencyName: ({ marketName }: FuturesPositions): string => marketCoins(marketName).currencyName,
  exchangeName: ({ marketName }: FuturesPositions): string => marketCoins(marketName).exchangeName,
  /** BTCUSDT */
  marketName1: ({ marketName }: FuturesPositions): string => marketName.replaceAll('_', ''),
  /** A key of the contract pages' own texts. */
  marginModeName: ({ marginMode }: FuturesPositions) => (marginMode === '1' ? '逐仓' : '全仓'),

  /** The profit at a price. */
  calculatePnl(position: FuturesPositions, price: string): string {
    const size = FuturesPositions.amountZ(position)
    return StringUtil.multiplyDecStr(gain(position, price)?.toString() ?? '0', size)
  },
  operatorUnrealizedPnl: (position: FuturesPositions, price: string): string =>
    NumUtil.addDecStr(FuturesPositions.calculatePnl(position, price), 0).toFixed(2),
  /** The profit at a price, in percent of the margin. */
  operatorReturnRate(position: FuturesPositions, price: string): string {
    const { avgPrice, leverage } = position
    const gained = gain(position, price)
    if (!gained || !StringUtil.isNum(leverage) || StringUtil.isZero(avgPrice)) return '0.00'
    return gained.times(NumUtil.multiplyDecStr(leverage, 100)).over(NumUtil.addDecStr(avgPrice, 0)).toFixed(2)
  },
  operatorMarginRate: ({ marginRate }: FuturesPositions): string =>
    StringUtil.isNum(marginRate) ? NumUtil.multiplyDecStr(marginRate, 100).toFixed(2) : '0.00',
}
