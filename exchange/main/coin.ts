import type { Method } from '../call'
import { decimal } from '../world/Ledger'

/** A member x2y is how much of y one x is worth. CNY has the value of DQ, and USD that of USDT. */
export const getFiatCurrencyExchangeRates: Method = ({ world }) => {
  const worth = {
    usd: decimal(1),
    usdt: decimal(1),
    dq: world.worth('DQ'),
    cny: world.worth('DQ'),
    btc: world.worth('BTC'),
  }
  const rate = (from: keyof typeof worth, to: keyof typeof worth) => [
    `${from}2${to}`,
    worth[from].over(worth[to]).toString(),
  ]
  return Object.fromEntries([
    ...[rate('usd', 'usdt'), rate('dq', 'usdt'), rate('cny', 'usdt'), rate('btc', 'usdt')],
    ...[rate('usd', 'dq'), rate('usdt', 'dq'), rate('cny', 'dq'), rate('btc', 'dq')],
    ...[rate('usd', 'btc'), rate('usdt', 'btc'), rate('dq', 'btc'), rate('cny', 'btc')],
  ])
}
