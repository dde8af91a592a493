import { hour } from '../world/Clock'
import { type Account, decimal, negative } from '../world/Ledger'
import { interestOf } from '../world/Loans'
import type { World } from '../world/World'

/** Gives a user six days of margin loans, each paid back with its interest an hour later. */
export function liveLoans({ clock, loans }: World, userId: string): void {
  const now = clock.now
  const places: [Account, string, string][] = [
    ['lever BTC/USDT', 'USDT', '500'],
    ['lever BTC/USDT', 'BTC', '0.02'],
    ['cross', 'USDT', '800'],
    ['cross', 'ETH', '0.4'],
  ]
  for (let ago = 144; ago >= 2; ago -= 3)
    for (const [account, coin, size] of places) {
      const amount = decimal(size).times(decimal(1 + (ago % 7)))
      const interest = interestOf(amount)
      clock.set(now - ago * hour)
      loans.borrow(userId, account, coin, amount)
      clock.set(now - (ago - 1) * hour)
      loans.repay(userId, account, coin, amount.plus(interest))
    }
  clock.set(now)
}

/** What was bought with loans, by how much of the own money, and how much the price has fallen since. */
const losses: [Account, coin: string, times: number, fall: number][] = [
  ['lever BTC/DQ', 'BTC', 1.8, 1],
  ['lever ETH/DQ', 'ETH', 2.5, 1],
  ['lever BTC/USDT', 'BTC', 2.9, 1.1],
  ['lever ETH/USDT', 'ETH', 2.9, 1.25],
  ['lever QV/USDT', 'QV', 2.9, 1.45],
  ['cross', 'BTC', 2.9, 1.25],
]

/** Brings a user's margin accounts into every degree of danger. */
export function borrowAndLose({ ledger, loans, worth }: World, userId: string): void {
  loans.spared.add(userId)
  for (const [account, coin, times, fall] of losses) {
    const money = account.endsWith('DQ') ? 'DQ' : 'USDT'
    const own = ledger.balance(userId, account, money).available
    loans.borrow(userId, account, money, own.times(decimal((times - 1).toFixed(1))))
    const cost = own.times(decimal(times))
    const bought = cost.times(worth(money)).over(worth(coin).times(decimal(fall)))
    ledger.enter(userId, account, money, 'trade', { available: negative(cost) })
    ledger.enter(userId, account, coin, 'trade', { available: decimal(bought.formatNum(6)) })
  }
}
