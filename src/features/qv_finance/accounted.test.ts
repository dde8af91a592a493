import { moveMoney } from 'qv_common/network/moveMoney'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../exchange/exchange'
import { setupClient, signIn, testExchange, testPages } from '../../../exchange/forTests'
import { type Account, decimal, zero } from '../../../exchange/world/Ledger'
import { type TransferAccountType, transferAccounts } from './pages/transfer/accounts'

const userId = '10001'
const places: Partial<Record<TransferAccountType, readonly Account[]>> = {
  crossLeverAccount: ['cross'],
  isolatedLeverAccount: ['lever BTC/USDT'],
  usdFuturesAccount: ['futures 1', 'futures 2'],
  diffAccount: ['second contract'],
}
const accounts: readonly Account[] = ['spot', ...Object.values(places).flat()]

let exchange: Exchange
beforeEach(async () => {
  exchange = testExchange()
  testPages()
  await setupClient()
  await signIn(exchange)
  vi.spyOn(console, 'log').mockImplementation(() => {})
})

const free = (account: Account, coin: string) => exchange.world.ledger.balance(userId, account, coin).available

/** All that the user has, account by account, and of each coin together. */
function holdings() {
  const coins = [...exchange.world.coins.keys()]
  const each = accounts.flatMap((account) => coins.map((coin) => `${account} ${coin} ${free(account, coin)}`))
  const sums = coins.map((coin) => [coin, accounts.reduce((sum, one) => sum.plus(free(one, coin)), zero)] as const)
  return { each, sums: new Map(sums) }
}

test('whatever is moved or converted, in any order, every coin is accounted for', async () => {
  const chance = exchange.world.chance('accounted')
  const pick = <T>(choices: readonly T[]) => choices[Math.floor(chance() * choices.length)] as T
  /** Mostly a part; else all, more than there is, more digits than there may be, or what is no amount. */
  const amountOf = (all: string) => {
    const part = (Number(all) * chance()).toFixed(pick([2, 4, 4, 8]))
    return pick([part, part, part, part, part, all, `${all}1`, '0.000000001', '0', '-1'])
  }
  const outcomes = { done: 0, refused: 0, unknown: 0 }

  for (let round = 0; round < 250; round++) {
    const before = holdings()
    const changes = new Map<string, typeof zero>()
    let outcome: keyof typeof outcomes
    if (chance() < 0.75) {
      const type = pick(Object.keys(places) as (keyof typeof places)[])
      const coin = type === 'diffAccount' ? 'USDT' : pick(['USDT', 'BTC', 'ETH', 'DQ'])
      const toSpot = chance() < 0.5
      const from = toSpot ? pick(places[type] ?? []) : 'spot'
      const send = transferAccounts[type]('BTC', 'USDT').send
      outcome = (await send?.(toSpot, coin, amountOf(`${free(from, coin)}`))) ?? 'refused'
    } else {
      const from = pick(['BTCK', 'ETHK', 'USDTK'])
      const to = from === 'USDTK' ? 'USDT' : 'USDTK'
      const amount = amountOf(`${free('spot', from)}`)
      const params = { fromCurrency: from, toCurrency: to, exchangeAmt: amount }
      outcome = await moveMoney('quickexchange', 'quickExchange', params)
      if (outcome === 'done') {
        const price = exchange.world.conversions.price(from, to)
        changes.set(from, zero.minus(decimal(amount)))
        changes.set(to, decimal(decimal(amount).times(price).formatNum(8)))
      }
    }
    outcomes[outcome]++
    const after = holdings()
    if (outcome === 'refused') expect(after.each).toEqual(before.each)
    for (const [coin, sum] of before.sums)
      expect(`${coin} ${after.sums.get(coin)}`).toBe(`${coin} ${sum.plus(changes.get(coin) ?? zero)}`)
    expect(after.each.filter((one) => one.includes(' -'))).toEqual([])
  }
  expect(outcomes.unknown).toBe(0)
  expect(Math.min(outcomes.done, outcomes.refused)).toBeGreaterThan(50)
})
