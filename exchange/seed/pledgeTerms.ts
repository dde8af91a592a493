import type { PledgeOffer } from '../world/PledgeLoans'

/** Debt against pledge: what a loan may begin with, when its user is warned, and when the pledge is sold. */
export interface PledgeRates {
  initial: string
  notify: string
  force: string
}

const usual: PledgeRates = { initial: '0.65', notify: '0.8', force: '0.9' }

/** What secures a loan. */
export const pledgeCoins: Readonly<Record<string, PledgeRates>> = {
  BTC: usual,
  ETH: usual,
  QV: { initial: '0.5', notify: '0.7', force: '0.85' },
  DQ: usual,
}

/** The least and the most of one loan. */
export const pledgeLimits: Readonly<Record<string, { least: string; most: string }>> = {
  USDT: { least: '100', most: '100000' },
  DQ: { least: '500', most: '800000' },
  ETH: { least: '0.1', most: '50' },
}

const terms = [
  { days: 7, dayRate: '0.00036' },
  { days: 30, dayRate: '0.00048' },
  { days: 90, dayRate: '0.0006' },
]

/** What is lent, for how long, and what a day costs. */
export const pledgeOffers: readonly PledgeOffer[] = Object.keys(pledgeLimits).flatMap((coin, place) =>
  terms.map((term, index) => ({ ...term, coin, id: String(10 * (place + 1) + index) })),
)

/** Nobody lends one against the other. */
export const isLentAgainst = (coin: string, pledge: string): boolean =>
  coin !== pledge && pledge in pledgeCoins && !(coin === 'ETH' && pledge === 'QV')
