import { expect, test } from 'vitest'
import { zero } from './Ledger'
import { accountOf, holds, type SpotOrder } from './SpotOrder'
import { World } from './World'

const me = '10001'
const second = 1000

function quietWorld(seed = 1) {
  const world = new World({ seed, now: () => Date.UTC(2024, 0, 5) })
  const btc = world.market('BTC', 'USDT')
  const balance = (coin: string, account = accountOf('0', btc)) => {
    const { available, frozen } = world.ledger.balance(me, account, coin)
    return [`${available}`, `${frozen}`]
  }
  return { world, btc, balance }
}

test('a thousand random orders later every coin is accounted for', () => {
  const { world } = quietWorld()
  const random = world.chance('test')
  const pick = <T>(list: readonly T[]): T => list[Math.floor(random() * list.length)] as T
  const markets = ['BTC/USDT', 'ETH/USDT', 'QV/USDT', 'QV/DQ', 'BTC/DQ'].map((name) => world.marketNamed(name))
  const accounts = ['0', '0', '1', '2']
  let refused = 0
  for (let i = 0; i < 1000; i++) {
    const market = pick(markets)
    const price = market.round(market.last * (0.997 + random() * 0.006))
    const amount = ((random() * 3000) / price / (market.quote === 'DQ' ? 0.125 : 1)).toFixed(market.amountDigits)
    try {
      world.spot.place(me, {
        market,
        side: pick(['buy', 'sell']),
        price: String(price),
        amount,
        account: accountOf(pick(accounts), market),
        rule: pick([undefined, undefined, 'ioc', 'fok', 'maker']),
        borrows: random() < 0.5,
        repays: random() < 0.5,
        triggerPrice: random() < 0.2 ? String(market.round(market.last * (0.999 + random() * 0.002))) : undefined,
      })
    } catch {
      refused++
    }
    const open = world.spot.of(me).filter(({ status }) => status === '3')
    if (random() < 0.1 && open.length) world.spot.cancel(pick(open))
    if (random() < 0.5) world.clock.advance(second)
  }
  const orders = world.spot.of(me)
  expect(orders.filter(({ status }) => status === '2').length).toBeGreaterThan(300)
  expect(orders.filter(({ fills }) => fills.length === 2).length).toBeGreaterThan(100)
  expect(refused).toBeLessThan(500)

  const ofOrders = ['trade', 'fee', 'freeze', 'cancel', 'borrow', 'interest', 'repay']
  const before = (key: string) =>
    world.ledger
      .entries(me)
      .filter(({ account, coin, kind }) => `${account} ${coin}` === key && !ofOrders.includes(kind))
      .reduce(
        (all, { available = zero, frozen = zero }) => ({
          total: all.total.plus(available).plus(frozen),
          frozen: all.frozen.plus(frozen),
        }),
        { total: zero, frozen: zero },
      )
  const wanted = new Map<string, { total: typeof zero; frozen: typeof zero }>()
  const change = ({ account }: SpotOrder, coin: string, total: typeof zero, frozen = zero) => {
    const key = `${account} ${coin}`
    const old = wanted.get(key) ?? before(key)
    wanted.set(key, { total: old.total.plus(total), frozen: old.frozen.plus(frozen) })
  }
  for (const order of orders) {
    const { side, market, filled, value, fee, status, triggerPrice } = order
    const [coins, money] =
      side === 'buy' ? [filled.minus(fee), zero.minus(value)] : [zero.minus(filled), value.minus(fee)]
    change(order, market.coin, coins)
    change(order, market.quote, money)
    if (status === '3' && !triggerPrice) change(order, holds(order)[0], zero, holds(order)[1])
  }
  const borrowed = world.ledger.entries(me).filter(({ kind }) => kind === 'borrow')
  expect(borrowed.length).toBeGreaterThan(0)
  for (const [key, { total, frozen }] of wanted) {
    const entries = world.ledger.entries(me).filter((one) => `${one.account} ${one.coin}` === key)
    const sum = (part: 'available' | 'frozen' | 'borrowed') =>
      entries.reduce((all, one) => all.plus(one[part] ?? zero), zero)
    const own = sum('available').plus(sum('frozen')).minus(sum('borrowed'))
    // What was paid as interest left the account, too.
    const interest = entries.reduce(
      (all, { kind, interest }) => (kind === 'repay' ? all.plus(interest ?? zero) : all),
      zero,
    )
    expect([key, `${own}`, `${sum('frozen')}`]).toEqual([key, `${total.plus(interest)}`, `${frozen}`])
  }
})

test('an order freezes its cost, is filled in two halves, and pays its fee from what it brings', () => {
  const { world, btc, balance } = quietWorld()
  const order = world.spot.place(me, { market: btc, side: 'buy', price: '24000', amount: '2' })
  expect(balance('USDT')).toEqual(['52000', '48000'])
  btc.set(23990)
  world.spot.follow(btc)
  expect([balance('USDT'), balance('BTC')]).toEqual([
    ['52010', '24000'],
    ['3.498', '0'],
  ])
  world.clock.advance(second)
  expect(order.status).toBe('2')
  expect(balance('BTC')).toEqual(['4.496', '0'])
  expect(() => world.spot.cancel(order)).toThrow('already closed')
  expect(() => world.spot.place(me, { market: btc, side: 'sell', price: '1', amount: '99' })).toThrow(
    'Insufficient BTC',
  )
})

test('a price that buys at once never stands in the book above what sellers want', () => {
  const { world, btc } = quietWorld()
  const book = () => world.book(btc, 50)
  const order = world.spot.place(me, { market: btc, side: 'buy', price: '26000', amount: '1' })
  expect(`${order.filled}`).toBe('0.5')
  expect(book().bids[0]?.[0]).toBeLessThan(book().asks[0]?.[0] ?? 0)
  btc.set(26001)
  expect(book().bids).toContainEqual([26000, expect.any(Number)])
  expect(book().bids[0]?.[0]).toBeLessThan(book().asks[0]?.[0] ?? 0)
})

test.each([
  [{ price: '24000.110' }, true],
  [{ price: '24000.111' }, false],
  [{ amount: '0.00010' }, true],
  [{ amount: '0.00011' }, false],
  [{ triggerPrice: '24000.001' }, false],
])('%o has digits that the market knows: %s', (change, isFine) => {
  const { world, btc } = quietWorld()
  const place = () => world.spot.place(me, { market: btc, side: 'buy', price: '24000', amount: '1', ...change })
  if (isFine) expect(place().status).toBe('3')
  else expect(place).toThrow('decimals at most')
})

test.each([
  ['ioc', '26000', '1', '0.5'],
  ['ioc', '24000', '1', '0'],
  ['fok', '26000', '2', '1'],
  ['fok', '24000', '1', '0'],
  ['maker', '26000', '1', '0'],
  ['maker', '24000', '3', '0'],
] as const)('a buy by the rule %s at %s', (rule, price, status, filled) => {
  const { world, btc, balance } = quietWorld()
  const order = world.spot.place(me, { market: btc, side: 'buy', price, amount: '1', rule })
  expect([order.status, `${order.filled}`]).toEqual([status, filled])
  expect(balance('USDT')[1]).toBe(status === '3' ? '24000' : '0')
})

test('a plan order waits for its trigger, on either side of the price', () => {
  const { world, btc, balance } = quietWorld()
  const place = (triggerPrice: string) =>
    world.spot.place(me, { market: btc, side: 'buy', price: '20000', amount: '1', triggerPrice })
  const [above, below] = [place('26000'), place('24000')]
  expect(balance('USDT')[1]).toBe('0')
  btc.set(26000)
  world.spot.follow(btc)
  expect([above.status, below.status, balance('USDT')[1]]).toEqual(['2', '3', '20000'])
})

test('a margin order borrows what is missing, and its proceeds pay it back with interest', () => {
  const { world, btc } = quietWorld()
  const account = accountOf('1', btc)
  const owed = () => world.ledger.balance(me, account, 'USDT')
  const order = { market: btc, price: '25000', account, borrows: true, repays: true }
  world.spot.place(me, { ...order, side: 'buy', amount: '0.6', rule: 'fok' })
  expect([`${owed().borrowed}`, `${owed().available}`]).toEqual(['5000', '0'])
  world.clock.advance(3600 * second)
  expect(`${owed().interest}`).toBe('0.2')
  btc.set(25000)
  world.spot.place(me, { ...order, side: 'sell', amount: '0.4', rule: 'fok' })
  expect([`${owed().borrowed}`, `${owed().interest}`, `${owed().available}`]).toEqual(['0', '0', '4979.8'])
  expect(() => world.spot.place(me, { ...order, side: 'buy', amount: '50' })).toThrow('cannot borrow')
})

test('the same seed makes the same world, and its figures agree with one another', () => {
  const [one, same, other] = [1, 1, 2].map((seed) => {
    const { world, btc } = quietWorld(seed)
    world.clock.advance(3 * 3600 * second)
    return { btc, bars: btc.chart(900).last(1000) }
  }) as [{ btc: ReturnType<typeof quietWorld>['btc']; bars: object[] }, { bars: object[] }, { bars: object[] }]
  expect(one.bars).toEqual(same.bars)
  expect(one.bars).not.toEqual(other.bars)
  expect(one.bars).toHaveLength(1000)
  const { btc } = one
  const hours = btc.chart(3600).last(24)
  expect(hours.at(-1)?.close).toBe(btc.last)
  expect(btc.day().high).toBe(Math.max(...hours.map(({ high }) => high)))
  const { asks, bids } = btc.book(20, 1)
  expect(asks[0]?.[0]).toBeGreaterThan(btc.last)
  expect(bids[0]?.[0]).toBeLessThan(btc.last)
  expect([asks.length, bids.length]).toEqual([20, 20])
})
