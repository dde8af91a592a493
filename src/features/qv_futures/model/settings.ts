import { asText, or, record } from 'platform/read'

const shown = or(asText, '')

/** How the user trades in one market. */
export const FuturesPositionsInfo = record({
  leverage: shown,
  /** 1 isolated, 2 cross. */
  marginMode: shown,
  /** 1 one-way, 2 hedge. */
  positionsMode: shown,
  /** The coins that the margin is taken from, joined by ",". */
  marginCoins: shown,
  maxAppendAmount: shown,
  enableAutoAppend: shown,
})
export type FuturesPositionsInfo = ReturnType<typeof FuturesPositionsInfo>

/** What the user's positions and open orders in one market are worth in the quote coin. */
export const FuturesNominalValue = record({
  longNominalValue: shown,
  shortNominalValue: shown,
  openOrderLongNominalValue: shown,
  openOrderShortNominalValue: shown,
})
export type FuturesNominalValue = ReturnType<typeof FuturesNominalValue>

/** What open orders keep frozen, and what the orders of each side would take alone. */
export const FuturesFreeze = record({
  freezeAmount: shown,
  extend: record({ theoryBofa: shown, theorySofa: shown }),
})
export type FuturesFreeze = ReturnType<typeof FuturesFreeze>

export const FuturesMarginInfo = record({
  liquidatePrice: or(asText, '--'),
  maxAdd: or(asText, '--'),
  maxSub: or(asText, '--'),
})
