import { day } from '../world/Clock'
import { decimal } from '../world/Ledger'
import type { World } from '../world/World'

/** The ways in which bots trade, by their types. */
export const strategies = [
  { type: 1, zh: '网格交易', en: 'Grid' },
  { type: 2, zh: '定投', en: 'Recurring buy' },
]

interface Bot {
  id: number
  type: number
  market: string
  investment: string
  /** What it brings each day. */
  income: string
  days: number
}
export const bots: readonly Bot[] = [
  { id: 1, type: 1, market: 'BTC/DQ', investment: '20000', income: '36.5', days: 40 },
  { id: 2, type: 1, market: 'ETH/DQ', investment: '8000', income: '-4.25', days: 12 },
  { id: 3, type: 2, market: 'QV/DQ', investment: '1200.5', income: '0.8', days: 3 },
]

/** Lets bots trade for a user for some weeks. */
export function runBots({ ledger, now }: World, userId: string): void {
  for (const { id, investment, income, days } of bots) {
    const book = (kind: string, amount: string, ago: number) =>
      ledger.enter(
        userId,
        'bots',
        'DQ',
        kind,
        { available: decimal(amount) },
        { reference: `${id}`, time: now() - ago * day },
      )
    book('investment', investment, days)
    for (let ago = days - 1; ago >= 0; ago--) book('income', income, ago)
  }
}
