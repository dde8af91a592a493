import { expect, test } from 'vitest'
import type { Coin } from './Coin'
import { decimal } from './Ledger'
import { World } from './World'

const me = '10001'
const minute = 60_000

function quietWorld(code: string) {
  const world = new World({ now: () => Date.UTC(2024, 0, 5) })
  const coin = world.coins.get(code) as Coin
  const balance = () => {
    const { available, frozen } = world.ledger.balance(me, 'spot', code)
    return [`${available}`, `${frozen}`]
  }
  return { world, coin, balance }
}

test('a deposit is there when its chain has confirmed it', () => {
  const { world, coin, balance } = quietWorld('BTC')
  const deposit = world.deposits.announce(me, coin, decimal('0.5'))
  world.deposits.confirm(deposit)
  world.clock.advance(minute / 2)
  expect(deposit).toMatchObject({ confirmations: 3, status: 0 })
  expect(balance()).toEqual(['2.5', '0'])
  world.clock.advance(minute / 2)
  expect(deposit).toMatchObject({ confirmations: 6, status: 2 })
  expect(balance()).toEqual(['3', '0'])
  world.clock.advance(minute)
  expect(balance()).toEqual(['3', '0'])
})

test('coins sent to an address of the exchange reach its owner, less the fee, or are refused', () => {
  const { world, coin, balance } = quietWorld('USDT')
  const { withdrawals, deposits, clock, ledger, coins } = world
  const [friend, amount] = ['10002', decimal(100)]
  const send = (to: Coin, chain: number, address: string) => withdrawals.send(me, to, { chain, address, amount })
  const [before = ''] = balance()
  for (const chain of [1, 2]) withdrawals.follow(send(coin, chain, deposits.addressOf(friend, coin, chain).address))
  clock.advance(4 * minute)
  expect(balance()).toEqual([`${Number(before) - 200}`, '0'])
  expect(`${ledger.balance(friend, 'spot', 'USDT').available}`).toBe(`${97 + 99}`)
  expect(deposits.all.slice(-2)).toMatchObject([{ userId: friend, isInner: true, status: 2 }, { isInner: true }])

  const [ripple, dq] = ['XRP', 'DQ'].map((code) => coins.get(code) as Coin) as [Coin, Coin]
  expect(() => send(ripple, 0, deposits.addressOf(friend, ripple, 0).address)).toThrow('memo')
  expect(() => send(dq, 0, deposits.addressOf(friend, coins.get('BTC') as Coin, 0).address)).toThrow('for BTC')
})

test('a withdrawal waits, leaves and arrives, unless it was taken back in time', () => {
  const { world, coin, balance } = quietWorld('BTC')
  const send = () => {
    const withdrawal = world.withdrawals.send(me, coin, { chain: 0, address: '1ABCDEFGHIJK', amount: decimal(1) })
    world.withdrawals.follow(withdrawal)
    return withdrawal
  }
  const [first, second] = [send(), send()]
  world.clock.advance(minute)
  world.withdrawals.cancel(me, second.id)
  expect(balance()).toEqual(['1.5', '1'])
  world.clock.advance(1.1 * minute)
  expect(first.status).toBe('1')
  expect(() => world.withdrawals.cancel(me, first.id)).toThrow('too late')
  world.clock.advance(2 * minute)
  expect([first.status, second.status]).toEqual(['6', '7'])
  expect(balance()).toEqual(['1.5', '0'])
})
