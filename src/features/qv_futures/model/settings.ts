import { asTextOrDashes, asTextOrEmpty, at, record } from 'platform/read'

/** How the user trades in one market. */
export const FuturesPositionsInfo = record({
  leverage: asTextOrEmpty,
  /** 1 isolated, 2 cross. */
  marginMode: asTextOrEmpty,
  /** 1 one-way, 2 hedge. */
  positionsMode: asTextOrEmpty,
  /** The coins that the margin is taken from, joined by ",". */
  marginCoins: asTextOrEmpty,
  maxAppendAmount: asTextOrEmpty,
  enableAutoAppend: asTextOrEmpty,
})
export type FuturesPositionsInfo = ReturnType<typeof FuturesPositionsInfo>

/** What the user's positions and open orders in one market are worth in the quote coin. */
export const FuturesNominalValue = record({
  longNominalValue: asTextOrEmpty,
  shortNominalValue: asTextOrEmpty,
  openOrderLongNominalValue: asTextOrEmpty,
  openOrderShortNominalValue: asTextOrEmpty,
})
export type FuturesNominalValue = ReturnType<typeof FuturesNominalValue>

/** What open orders keep frozen, and what the orders of each side would take alone. */
export const FuturesFreeze = record({
  freezeAmount: asTextOrEmpty,
  theoryBofa: at('extend.theoryBofa', asTextOrEmpty),
  theorySofa: at('extend.theorySofa', asTextOrEmpty),
})
export type FuturesFreeze = ReturnType<typeof FuturesFreeze>

export const FuturesMarginInfo = record({
  liquidatePrice: asTextOrDashes,
  maxAdd: asTextOrDashes,
  maxSub: asTextOrDashes,
})
