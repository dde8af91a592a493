import { asText, at, or, record } from 'platform/read'
import { NumUtil } from 'qv_common/utils/NumUtil'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { marketCoins } from './marketCoins'

const shown = or(asText, '')

const both = {
  userId: shown,
  marketId: shown,
  liquidateLevel: shown,
  autoLightenRatio: shown,
  status: shown,
  createTime: shown,
  freezeAmount: shown,
  appendAmount: shown,
  marginAppendCount: shown,
  /** Above 0 where margin is added by itself. */
  originAppendAmount: shown,
}
const position = record({
  ...both,
  id: shown,
  /** BTC_USDT */
  marketName: shown,
  leverage: shown,
  liquidatePrice: shown,
  /** 1 for isolated margin. */
  marginMode: shown,
  /** 1 for long, 0 for short; 2 in one-way mode, where the sign of the amount tells. */
  side: shown,
  amount: shown,
  avgPrice: shown,
  margin: shown,
  /** As a fraction. */
  marginRate: shown,
  unrealizedPnl: shown,
  /** These two come from the second back end only. */
  mode: shown,
  tagPrice: shown,
})
const secondPosition = record({
  ...both,
  id: at('oder_id', shown),
  marketName: at('symbol', shown),
  mode: shown,
  leverage: at('level', shown),
  liquidatePrice: at('forecast_close_price', or(asText, '--')),
  marginMode: at('mode', (mode) => (mode === 'isolated' ? '1' : '2')),
  side: at('direction', (direction) => (direction === 'rise' ? '1' : '0')),
  amount: at('quantity', shown),
  avgPrice: at('open_price', shown),
  margin: at('cash', shown),
  marginRate: at('cash_rate', shown),
  unrealizedPnl: at('earning', shown),
  tagPrice: at('tag_price', shown),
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
