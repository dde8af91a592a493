import { figures } from '../world/figures'
import type { SpotMarket } from '../world/SpotMarket'
import type { World } from '../world/World'

export type Ranking = 'gainers' | 'losers' | 'vol'

/** The first markets of a ranking, which counts those in which one coin pays, with their figures. */
export function ranked(world: World, ranking: Ranking, quote: string) {
  const shown = (market: SpotMarket) => market.quote === quote && !market.isSilent && !market.isHidden
  const rows = [...world.spotMarkets.values()].filter(shown).map((market) => ({ market, shown: figures(market) }))
  const by = ({ shown }: (typeof rows)[number]) =>
    ranking === 'vol' ? Number(shown.turnoverUsd) : Number(shown.riseRate) * (ranking === 'losers' ? -1 : 1)
  return rows.sort((a, b) => by(b) - by(a)).slice(0, 10)
}
