import { dqInUsdt } from './Coin'
import type { ContractMarket } from './ContractMarket'

export interface Tier {
  level: number
  maxLeverage: number
  /** What a position of this tier is worth, in the quote coin. */
  minPosition: number
  maxPosition: number
  /** The parts of that which opening takes and which must be kept. */
  openRate: number
  keepRate: number
  /** Taken off what must be kept, so that it does not jump where a tier begins. */
  quickAmount: number
}

const known = new WeakMap<ContractMarket, Tier[]>()

/** The tiers of a market: the larger a position, the lower its leverage and the higher its margin. */
export function tiersOf(market: ContractMarket): Tier[] {
  const tiers = known.get(market) ?? createTiers(market)
  known.set(market, tiers)
  return tiers
}

function createTiers({ maxLeverage, quote }: ContractMarket): Tier[] {
  const unit = quote === 'DQ' ? 50000 / dqInUsdt : 50000
  const tiers: Tier[] = []
  for (const part of [1, 2, 4, 10, 20]) {
    const { maxPosition: minPosition = 0, keepRate: before = 0, quickAmount = 0 } = tiers.at(-1) ?? {}
    const keepRate = part / maxLeverage / 2
    tiers.push({
      level: tiers.length + 1,
      maxLeverage: Math.max(1, Math.floor(maxLeverage / part)),
      minPosition,
      maxPosition: unit * 5 ** tiers.length,
      openRate: part / maxLeverage,
      keepRate,
      quickAmount: quickAmount + minPosition * (keepRate - before),
    })
  }
  return tiers
}

/** The tier that a position's worth falls into. */
export function tierOf(market: ContractMarket, worth: number): Tier {
  const tiers = tiersOf(market)
  return (tiers.find(({ maxPosition }) => worth <= maxPosition) ?? tiers.at(-1)) as Tier
}

/** The most that a position may be worth with a leverage: of the tiers that still allow it, the last one counts. */
export const mostWith = (market: ContractMarket, leverage: number): number =>
  tiersOf(market).findLast(({ maxLeverage }) => maxLeverage >= leverage)?.maxPosition ?? 0
