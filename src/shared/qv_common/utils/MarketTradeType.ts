/** The two kinds of markets. Their labels stand under the same keys: `commonLocalized('spot')`. */
export type MarketTradeType = 'spot' | 'futures'
