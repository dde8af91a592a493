import type { ContractMarket } from './ContractMarket'

/** The tiers of a market: the larger a position, the lower its leverage and the higher its margin. */
export function tiersOf({ maxLeverage, last }: ContractMarket) {
  return [1, 2, 4, 10, 20].map((part, index) => ({
    level: index + 1,
    maxLeverage: Math.max(1, Math.floor(maxLeverage / part)),
    minPosition: index ? Math.ceil((50000 * 5 ** (index - 1)) / last) : 0,
    maxPosition: Math.ceil((50000 * 5 ** index) / last),
    /** What opening takes, and what must be kept. */
    openRate: part / maxLeverage,
    keepRate: part / maxLeverage / 2,
  }))
}
