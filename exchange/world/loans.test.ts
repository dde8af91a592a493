import { beforeEach, expect, test, vi } from 'vitest'
import { decimal } from './Ledger'
import { World } from './World'

const me = '10002'
const hour = 3600_000

let warnings: ReturnType<typeof vi.spyOn>
beforeEach(() => {
  warnings = vi.spyOn(console, 'log').mockImplementation(() => {})
})

/** A world whose prices stand still until the test moves them. */
function worldWith(account: 'cross' | `lever ${string}`, amounts: Record<string, string>) {
  const world = new World({ now: () => Date.UTC(2024, 0, 5), pace: 1e12 })
  for (const [coin, amount] of Object.entries(amounts))
    world.ledger.enter(me, account, coin, 'deposit', { available: decimal(amount) })
  const set = (market: string, price: number) => {
    world.marketNamed(market).set(price)
    world.followLoans()
  }
  const of = (coin: string) => {
    const { available, borrowed, interest } = world.ledger.balance(me, account, coin)
    return [`${available}`, `${borrowed}`, `${interest}`]
  }
  return { world, set, of }
}

test('a loan costs its first hour at once and each further one when it begins; interest is paid first', () => {
  const { world, of } = worldWith('cross', { USDT: '1000' })
  const { loans, clock } = world
  loans.borrow(me, 'cross', 'USDT', decimal(2000))
  expect(of('USDT')).toEqual(['3000', '2000', '0.04'])
  clock.advance(3 * hour)
  expect(of('USDT')).toEqual(['3000', '2000', '0.16'])
  loans.repay(me, 'cross', 'USDT', decimal('0.1'))
  expect(of('USDT')).toEqual(['2999.9', '2000', '0.06'])
  loans.repay(me, 'cross', 'USDT', decimal(5000))
  expect(of('USDT')).toEqual(['999.84', '0', '0'])
  clock.advance(hour)
  expect(of('USDT')).toEqual(['999.84', '0', '0'])
})

test('who pays back what a client shows of a debt owes nothing more', () => {
  const { world, of } = worldWith('cross', { USDT: '1000' })
  world.loans.borrow(me, 'cross', 'USDT', decimal('100.1234567891'))
  expect(of('USDT')[1]).toBe('100.12345679')
  world.loans.repay(me, 'cross', 'USDT', decimal('33.3333333333'))
  const [, borrowed = '', interest = ''] = of('USDT')
  world.loans.repay(me, 'cross', 'USDT', decimal(borrowed).plus(decimal(interest)))
  expect(of('USDT').slice(1)).toEqual(['0', '0'])
})

test('as the price falls an account is warned once, then sold for its debt; the rest stays', () => {
  const { world, set, of } = worldWith('cross', { BTC: '1' })
  const { ledger, loans } = world
  set('BTC/USDT', 40000)
  loans.borrow(me, 'cross', 'USDT', decimal(25000))
  ledger.transfer(me, 'cross', 'spot', 'USDT', decimal(25000))
  expect(loans.risk(me, 'cross')).toEqual({ rate: '159.99', status: 2 })
  for (const price of [32000, 31000, 30000]) set('BTC/USDT', price)
  expect([loans.risk(me, 'cross').status, warnings.mock.calls.length]).toEqual([4, 1])
  set('BTC/USDT', 27000)
  expect(of('USDT')).toEqual(['0', '0', '0'])
  // 25000.5 USDT were owed.
  expect(Number(of('BTC')[0])).toBeCloseTo(1 - 25000.5 / 27000, 7)
})

test('an isolated account is judged by its own pair, whatever others say of its coins', () => {
  const { world, set } = worldWith('lever BTC/DQ', { BTC: '1' })
  const { ledger, loans } = world
  set('BTC/DQ', 200000)
  loans.borrow(me, 'lever BTC/DQ', 'DQ', decimal(100000))
  ledger.transfer(me, 'lever BTC/DQ', 'spot', 'DQ', decimal(100000))
  set('BTC/USDT', 5000)
  expect(loans.risk(me, 'lever BTC/DQ').rate).toBe('199.99')
  set('BTC/DQ', 109000)
  expect(loans.risk(me, 'lever BTC/DQ').status).toBe(0)
  // 100002 DQ were owed.
  expect(ledger.balance(me, 'lever BTC/DQ', 'BTC').available.toNumber()).toBeCloseTo(1 - 100002 / 109000, 5)
})

test('what an open order holds is sold, too, and the exchange bears what is missing', () => {
  const account = 'lever BTC/USDT'
  const { world, set, of } = worldWith(account, { USDT: '10000' })
  const { spot, loans } = world
  const market = world.marketNamed('BTC/USDT')
  set('BTC/USDT', 25000)
  const order = { market, account, borrows: true } as const
  spot.place(me, { ...order, side: 'buy', price: '25000', amount: '1', rule: 'fok' })
  const sale = spot.place(me, { ...order, side: 'sell', price: '30000', amount: '0.9' })
  expect(loans.risk(me, account).status).toBe(2)
  set('BTC/USDT', 14000)
  expect([sale.status, of('BTC'), of('USDT')]).toEqual(['1', ['0', '0', '0'], ['0', '0', '0']])
})

test('half as much again as the debt stays in the account', () => {
  const { world } = worldWith('cross', { USDT: '1000' })
  const { loans } = world
  loans.borrow(me, 'cross', 'USDT', decimal(1000))
  expect(`${loans.canTakeOut(me, 'cross', 'USDT')}`).toBe('499.97')
})

test('up to 1 % more is lent than was told, since prices move while a client asks', () => {
  const { world } = worldWith('cross', { USDT: '1000' })
  const borrow = (amount: number) => world.loans.borrow(me, 'cross', 'USDT', decimal(amount))
  expect(`${world.loans.canBorrow(me, 'cross', 'USDT')}`).toBe('2000')
  expect(() => borrow(2021)).toThrow('You cannot borrow so much USDT')
  borrow(2020)
})
