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
