import { beforeEach, expect, test, vi } from 'vitest'
import { pledgeCoins, pledgeOffers } from '../seed/pledgeTerms'
import { decimal, zero } from './Ledger'
import { World } from './World'

const me = '10002'
const hour = 3600_000

let warnings: ReturnType<typeof vi.spyOn>
beforeEach(() => {
  warnings = vi.spyOn(console, 'log').mockReset()
})

const offerOf = (coin: string, days = 7) => pledgeOffers.find((one) => one.coin === coin && one.days === days) as never

/** A world whose prices stand still until the test moves them. One BTC costs 200000 DQ. */
function worldWith(amounts: Record<string, string>) {
  const world = new World({ now: () => new Date(2024, 0, 5).getTime(), pace: 1e12 })
  for (const [coin, amount] of Object.entries(amounts))
    world.ledger.enter(me, 'spot', coin, 'deposit', { available: decimal(amount) })
  const set = (market: string, price: number) => {
    world.marketNamed(market).set(price)
    world.followLoans()
  }
  set('BTC/DQ', 200000)
  const spot = (coin: string) => `${world.ledger.balance(me, 'spot', coin).available}`
  return { world, set, spot }
}

test('a pledge loan is lent by the price, costs interest by the hour, and frees its pledge at the end', () => {
  const { world, spot } = worldWith({ BTC: '1' })
  const { pledges, clock } = world
  const take = (asked: number) => pledges.take(me, offerOf('DQ'), decimal(asked), 'BTC', decimal(1))
  expect(() => take(131301)).toThrow('too small')
  // The price moved a little while the client asked.
  const order = take(130500)
  expect([spot('BTC'), spot('DQ'), `${pledges.figures(order).interest}`]).toEqual(['0', '130000', '1.95'])
  expect(() => pledges.adjust(order, decimal('-0.1'))).toThrow('more than you can take out')
  clock.advance(hour)
  pledges.repay(order, decimal(30000))
  expect([`${pledges.figures(order).debt}`, spot('BTC')]).toEqual(['100003.9', '0'])
  const { removable } = pledges.figures(order)
  pledges.adjust(order, zero.minus(removable))
  expect(spot('BTC')).toBe('0.23073923')
  world.ledger.enter(me, 'spot', 'DQ', 'deposit', { available: decimal(10) })
  // More than is owed takes only that.
  pledges.repay(order, decimal(100010))
  expect([order.status, spot('BTC'), spot('DQ')]).toEqual(['2', '1', '6.1'])
})

test('a whole term costs what its days say; each hour after it three times as much, and after three days it is sold', () => {
  const { world } = worldWith({ BTC: '1' })
  const { pledges, clock } = world
  clock.advance(hour / 2)
  const order = pledges.take(me, offerOf('DQ'), decimal(10000), 'BTC', decimal(1))
  const interest = () => `${pledges.figures(order).interest}`
  clock.advance(7 * 24 * hour)
  expect([order.hours, interest()]).toEqual([168, '25.2'])
  clock.advance(hour)
  expect(interest()).toBe('25.65')
  clock.advance(71 * hour)
  world.followLoans()
  expect(order.status).toBe('1')
  clock.advance(hour)
  world.followLoans()
  expect(order.status).toBe('5')
})

test.each([
  [144000, '5', '144000'],
  [120000, '6', '130000'],
])('at %d DQ a pledge for 130000 is sold: status %s', (price, status, received) => {
  const { world, set, spot } = worldWith({ BTC: '1' })
  const { pledges } = world
  const order = pledges.take(me, offerOf('DQ'), decimal(130000), 'BTC', decimal(1))
  for (const near of [162000, 161000, 170000, 160000]) set('BTC/DQ', near)
  expect([order.status, warnings.mock.calls.length]).toEqual(['1', 2])
  set('BTC/DQ', price)
  expect([order.status, spot('BTC'), `${order.sale?.paidInterest}`]).toEqual([status, '0', '1.95'])
  if (status === '5') return expect(Number(spot('DQ'))).toBeCloseTo(Number(received) - 1.95)
  expect([spot('DQ'), `${order.sale?.missing}`]).toEqual([received, '10001.95'])
  pledges.repay(order, decimal(20000))
  expect([order.status, spot('DQ')]).toEqual(['5', '119998.05'])
})

test('savings earn from the next day on, and what is taken out earns nothing that day', () => {
  const { world, spot } = worldWith({ USDT: '4000' })
  const { wealth, clock } = world
  const product = wealth.productOf('1')
  const income = () => `${wealth.changes(me, 'USDT').income}`
  clock.advance(hour)
  wealth.save(me, product, decimal(3650))
  expect(`${wealth.earning(me, 'USDT')}`).toBe('0')
  clock.advance(24 * hour)
  expect([income(), `${wealth.earning(me, 'USDT')}`]).toEqual(['0', '3650'])
  wealth.takeOut(me, product, decimal(1650))
  // What comes back the same day has not been there all day.
  wealth.save(me, product, decimal(350))
  clock.advance(24 * hour)
  expect([income(), spot('USDT')]).toEqual(['0.19178082', '1650'])
  clock.advance(24 * hour)
  expect(income()).toBe('0.41714167')
})

test('random loans and savings leave every coin accounted for', () => {
  const { world, set } = worldWith({ BTC: '5', ETH: '50', DQ: '500000', QV: '10000', USDT: '50000' })
  const { pledges, ledger, wealth, clock } = world
  const random = world.chance('pledges')
  const pick = <T>(list: readonly T[]) => list[Math.floor(random() * list.length)] as T
  /** Up to so many USDT in a coin. */
  const some = (most: number, coin: string) => decimal(((random() * most) / world.worth(coin).toNumber()).toFixed(4))
  let done = 0
  for (let step = 0; step < 400; step++) {
    const order = pick([undefined, ...pledges.of(me)])
    const product = pick(wealth.products)
    const deal = random()
    try {
      if (deal < 0.2) wealth.save(me, product, some(2000, product.coin))
      else if (deal < 0.3) wealth.takeOut(me, product, some(2000, product.coin))
      else if (!order || deal < 0.5) {
        const [offer, coin] = [pick(pledgeOffers), pick(Object.keys(pledgeCoins))]
        pledges.take(me, offer, some(2000, offer.coin), coin, some(5000, coin))
      } else if (deal < 0.75) pledges.repay(order, some(2000, order.offer.coin))
      else pledges.adjust(order, some(500, order.pledgeCoin).minus(some(500, order.pledgeCoin)))
      done++
    } catch {}
    if (random() < 0.1) set('BTC/DQ', 160000 + random() * 80000)
    if (random() < 0.3) clock.advance(hour * random() * 30)
  }
  expect(done).toBeGreaterThan(100)
  const statuses = new Set(pledges.of(me).map(({ status }) => status))
  expect([...statuses]).toEqual(expect.arrayContaining(['1', '2', '5']))
  for (const coin of world.coins.keys()) {
    const entries = ledger.entries(me).filter((entry) => entry.coin === coin)
    const own = (kinds?: string[]) =>
      entries
        .filter(({ kind }) => !kinds || kinds.includes(kind))
        .reduce(
          (all, { available = zero, borrowed = zero, interest = zero }) =>
            all.plus(available).minus(borrowed).minus(interest),
          zero,
        )
    // Loans, repayments and transfers make nobody richer.
    expect(`${coin} ${own()}`).toBe(`${coin} ${own(['deposit', 'interest', 'forced', 'income'])}`)
  }
})
