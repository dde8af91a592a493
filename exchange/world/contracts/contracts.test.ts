/*
 * Runs contract trading through a whole `World` whose clock and prices the tests move by hand, and
 * reads the outcome from balances, positions, orders and ledger entries. `begin` builds such a
 * world with one funded user; its `price` and `pass` then push it on, and what they cause is
 * expected to be done when they return. The single scenarios count with round prices, so margin,
 * fees and gains can be checked by hand. The last block takes random steps instead, compares
 * frozen coins with stakes after each one, and at the end derives the balance a second time from
 * the fills.
 */
import { describe, expect, test, vi } from 'vitest'
import { inboxOf } from '../../shared/inbox'
import { decimal, zero } from '../Ledger'
import { Refused } from '../Refused'
import type { User } from '../users'
import { World } from '../World'
import type { NewContractOrder } from './ContractOrder'
import { liquidationPrice } from './danger'

// Each forced closing logs a line, and the random runs would bury the test output in them.
vi.spyOn(console, 'log').mockImplementation(() => {})

/**
 * Gives each test a world of its own, so neither orders nor balances carry over. What it returns
 * works on live objects: `stake` is fetched once, before there is an order, and tests read later
 * positions from that same object.
 */
function begin(symbol = 'ETH_USDT', usdt = '1000', which: 'futures' | 'second' = 'futures') {
  let time = Date.UTC(2026, 0, 5, 1)
  // The price stands still between the steps of a test.
  const world = new World({ now: () => time, pace: 1e12 })
  const { userId } = world.people.find('new@example.com') ?? { userId: '' }
  const markets = which === 'futures' ? world.contractMarkets : world.secondMarkets
  const market = markets.get(symbol)
  if (!market) throw new Error(`There is no ${symbol}`)
  // One choice settles both the engine and the account, which have to match: money put into the
  // other account would not back these orders. `as const` keeps the account names as literal types
  // for the ledger.
  const [contracts, account] = [world[which], which === 'futures' ? 'futures 1' : 'second contract'] as const
  world.ledger.enter(userId, account, 'USDT', 'deposit', { available: decimal(usdt) })
  const stake = contracts.stake(userId, market)
  // Tests look for fills, triggered stops and forced closings right after this returns, so setting
  // the price is not enough: the world also has to follow it.
  const price = (value: number) => {
    market.set(value)
    world.followContract(market)
  }
  return {
    world,
    contracts,
    userId,
    market,
    stake,
    price,
    // Without overrides this buys 1 to open, with no limit price.
    order: (order: Partial<NewContractOrder>) =>
      contracts.place(userId, { market, isBuy: true, effect: 'open', amount: '1', ...order }),
    // The time must move before the clock runs, since `now` reads this variable. Seconds come in,
    // milliseconds are kept.
    pass(seconds: number) {
      time += seconds * 1000
      world.clock.run()
    },
    account,
    markets,
    // Asks the ledger anew at each call, so a test can call it before and after a step.
    balance: (coin = 'USDT') => world.ledger.balance(userId, account, coin),
  }
}

describe('contract trading', () => {
  // With a leverage of 20, 2 at 2000 freeze 2 × 2000 / 20 = 200. The gain is (2100 - 2000) × 2 =
  // 200, and a precision of -1 lets it be off by less than 5.
  test('margin is frozen, a gain is paid, and nothing stays frozen', () => {
    const { order, price, stake, balance, contracts } = begin()
    price(2000)
    order({ amount: '2' })
    expect(balance().frozen.toNumber()).toBeCloseTo(200, 0)
    price(2100)
    expect(stake.gain(stake.positions[0] as never).toNumber()).toBeCloseTo(200, -1)
    contracts.closeAll(stake)
    // The second call finds no position and must neither fail nor book anything twice.
    contracts.closeAll(stake)
    expect(stake.positions).toEqual([])
    expect(balance().frozen.toNumber()).toBe(0)
    // 200 gained, two fees of 0.05 % paid.
    expect(balance().available.toNumber()).toBeCloseTo(1200 - 2 - 2.1, 0)
  })

  test('who trades with all they have pays the fee out of the margin', () => {
    const { order, balance, stake, market } = begin()
    // One unit takes its margin, a twentieth of the mark price, and the gap between last and mark
    // price. Cutting the amount to three digits below keeps the order from asking for more than
    // the 1000 there are.
    const most = 1000 / (market.mark / 20 + market.last - market.mark)
    order({ amount: (Math.floor(most * 1000) / 1000).toFixed(3) })
    expect(stake.positions).toHaveLength(1)
    expect(balance().available.toNumber()).toBeLessThan(1)
    expect(() => order({ amount: '1' })).toThrow('not enough USDT')
  })

  // 4 at about 2000 have a margin of 400 and cost a fee of 4. At 1000 the loss is 4000, but `pay`
  // is limited by what the position risks, so 596 stay and insurance bears the rest.
  test('an isolated position is closed by force and takes no more than its margin', () => {
    const { order, price, stake, balance, contracts, userId, world } = begin()
    order({ amount: '4' })
    price(1000)
    expect(stake.positions).toEqual([])
    expect(balance().available.toNumber()).toBeCloseTo(1000 - 400 - 4, 0)
    expect(balance().frozen.toNumber()).toBe(0)
    // The forced order stands first although the opening one was placed before it. Type 3 marks a
    // position closed whole, type 2 one that was only made smaller.
    expect(contracts.ordersOf(userId)[0]).toMatchObject({ entrustType: '3', status: 'filled' })
    const [notice] = inboxOf(world, world.people.get(userId) as User)
    expect(notice).toMatchObject({ type: 1014, englishContent: expect.stringContaining('liquidated') })
  })

  test('a large position is first made smaller, and that can save it', () => {
    const { order, price, stake, contracts, userId } = begin('ETH_USDT', '100000')
    contracts.margins.setLeverage(stake, 50)
    order({ amount: '120' })
    const goal = Number(liquidatePrice(contracts, stake))
    // Just past the price at which the position counts as lost. The order sells only what lies
    // above the next lower tier; there less must be kept, so `watch` finds the rest no longer lost
    // and stops.
    price(goal - 1)
    expect(contracts.ordersOf(userId)[0]).toMatchObject({ entrustType: '2' })
    expect(stake.positions[0] && stake.tierOf(stake.positions[0]).level).toBe(1)
  })

  // At 1850 the loss of 600 exceeds the margin of 400, yet the free 596 stand behind the position
  // too. At 1700 it is 1200, more than the 996 left after the fee.
  test('crossed positions stand in for one another until nothing is left', () => {
    const { order, price, stake, contracts, balance } = begin()
    stake.isIsolated = false
    order({ amount: '4' })
    price(1850)
    expect(stake.positions).toHaveLength(1)
    // What is lost so far can't be used for anything else.
    expect(contracts.purse.spareFor(stake).toNumber()).toBeCloseTo(1000 - 400 - 4 - 600, -1)
    price(1700)
    expect([stake.positions, balance().frozen.toNumber()]).toEqual([[], 0])
  })

  test('what one crossed position gains pays for what another loses, and no money is made', () => {
    const { order, price, stake, contracts, balance, userId, world } = begin()
    stake.isIsolated = false
    for (const isBuy of [true, false]) order({ amount: '4', isBuy })
    price(2600)
    const [long, short] = stake.positions
    // The order matters: the short loses 2400 while only about 992 are there. `pay` therefore
    // books the long's gain early and moves its opening price to the mark, so closing the long
    // afterwards must not pay that gain again.
    for (const position of [short, long]) if (position) contracts.close(stake, position)
    expect(stake.positions).toEqual([])
    expect(balance().available.toNumber()).toBeCloseTo(1000 - 8 - 10.4, 0)
    // An insurance entry here would mean that the exchange had borne a loss which the long's gain
    // could cover.
    expect(world.ledger.entries(userId).some(({ kind }) => kind === 'insurance')).toBe(false)
  })

  test('every eight hours the long pays the short', () => {
    const { order, pass, world, userId } = begin()
    for (const isBuy of [true, false]) order({ amount: '2', isBuy })
    pass(8 * 3600)
    const paid = world.ledger.entries(userId).filter(({ kind }) => kind === 'funding')
    // Each side is worth about 4000, so 0.4 is a rate of 0.0001. The long was opened first and is
    // booked first.
    expect(paid.map(({ available }) => available?.toFixed(1))).toEqual(['-0.4', '0.4'])
  })

  // The purchase of 9 freezes about 900 and leaves some 91 free. Selling 9.5 would cost 950 by
  // itself, but the long's margin counts against that, so only about 50 are needed for the 0.5
  // that turn into a short.
  test('in one-way mode an order undoes the position, then turns it, with its margin', () => {
    const { order, stake, balance } = begin()
    stake.isOneWay = true
    order({ amount: '9', effect: 'move' })
    order({ amount: '9.5', effect: 'move', isBuy: false })
    expect(stake.positions).toMatchObject([{ isLong: false }])
    expect(stake.positions[0]?.amount.toNumber()).toBe(0.5)
    expect(balance().available.toNumber()).toBeGreaterThan(900)
  })

  test('a waiting order is filled in two halves when the price comes, and a cancelled one frees its margin', () => {
    const { order, price, pass, balance, contracts } = begin()
    const first = order({ price: '1900', amount: '1' })
    const second = order({ price: '1500', amount: '1' })
    // At a leverage of 20, the limit prices 1900 and 1500 freeze 95 and 75. The first amount stays
    // frozen after the fill, then as the position's margin.
    expect(balance().frozen.toNumber()).toBeCloseTo(95 + 75, 0)
    price(1899)
    expect(first.filled.toNumber()).toBe(0.5)
    pass(1)
    expect(first.status).toBe('filled')
    contracts.cancel(second)
    expect(balance().frozen.toNumber()).toBeCloseTo(95, 0)
  })

  // The price starts near 2000, so a purchase at 2100 can trade at once and one at 1900 can't. At
  // once means only half for `ioc`, whose rest is cancelled, while `fok` takes the whole or
  // nothing. `maker` must not trade at once, so it is cancelled at 2100 and waits at 1900.
  test.each([
    ['ioc', '2100', 'cancelled', 0.5],
    ['ioc', '1900', 'cancelled', 0],
    ['fok', '2100', 'filled', 1],
    ['fok', '1900', 'cancelled', 0],
    ['maker', '2100', 'cancelled', 0],
    ['maker', '1900', 'open', 0],
  ] as const)('a purchase by the rule %s at %s is %s', (rule, price, status, filled) => {
    const { order } = begin()
    const placed = order({ rule, price })
    expect([placed.status, placed.filled.toNumber()]).toEqual([status, filled])
  })

  // The stops name no amount. The one at 1950 closes the whole 2, even though a waiting sale had
  // already claimed 1 of them; that sale goes as well, and so does the other stop, which has no
  // position left.
  test('a stop order takes over what waits to be closed, and ends with its position', () => {
    const { order, price, stake, contracts, userId, market } = begin()
    order({ amount: '2' })
    order({ amount: '1', price: '2200', isBuy: false, effect: 'close' })
    const stop = { market, kind: 'stop', isBuy: false, effect: 'close', by: 'mark' } as const
    const plans = ['1950', '2300'].map((triggerPrice) => contracts.plans.place(userId, { ...stop, triggerPrice }))
    price(1940)
    expect([stake.positions, stake.orders]).toEqual([[], []])
    expect(plans.map(({ status }) => status)).toEqual(['triggered', 'cancelled'])
  })

  // Kind 2 must lie on the losing side of the price and kind 1 on the gaining side, which swaps
  // for a short. A trigger at exactly 2000 is refused for both.
  test.each([
    ['long', '2', '1999'],
    ['long', '1', '2001'],
    ['short', '2', '2001'],
    ['short', '1', '1999'],
  ] as const)('of a %s at 2000, a stop of kind %s is taken at %s alone', (side, bizType, taken) => {
    const { order, price, contracts, userId, market } = begin()
    price(2000)
    order({ isBuy: side === 'long' })
    // A position is closed by the opposite side, so a short needs a purchase.
    const stop = { market, kind: 'stop', isBuy: side === 'short', effect: 'close', by: 'last', bizType } as const
    for (const triggerPrice of ['1999', '2000', '2001']) {
      const place = () => contracts.plans.place(userId, { ...stop, triggerPrice })
      if (triggerPrice === taken) expect(place().status).toBe('waiting')
      else expect(place).toThrow('already past')
      // With a limit price it may wait on either side.
      expect(contracts.plans.place(userId, { ...stop, triggerPrice, price: '2000' }).status).toBe('waiting')
    }
  })

  // At 1905 the loss is about 380 of a margin of 400, too little to keep, so margin is added once.
  // At 1500 it is about 2000, beyond even the margin and the full quota of 500 together, and the
  // position goes.
  test('a quota adds margin before a position is lost, as long as that saves it', () => {
    const { order, price, stake, contracts, userId } = begin()
    order({ amount: '4' })
    const [position] = stake.positions
    if (!position) throw new Error('There is no position')
    contracts.margins.allow(stake, position, decimal('500'))
    price(1905)
    expect(position).toMatchObject({ appends: 1 })
    expect(contracts.margins.of(userId)).toMatchObject([{ isAdded: true, isAuto: true }])
    price(1500)
    expect(stake.positions).toEqual([])
  })

  test('a change of leverage or margin that would lose the position leaves all as it was', () => {
    const { order, price, stake, contracts, balance } = begin()
    order({ amount: '4' })
    const [position] = stake.positions
    if (!position) throw new Error('There is no position')
    contracts.margins.adjust(stake, position, '300', true)
    price(1910)
    // Kept as text, so that later changes to the live objects can't alter it and the comparison is
    // exact to the last digit.
    const before = [stake.leverage, `${position.margin}`, `${balance().frozen}`]
    // At 1910 about 360 are lost. A leverage of 100 leaves a margin of 80 + 300, so only 20 would
    // remain; a leverage of 2 needs 4000, which isn't there; and 301 is more than the 300 that
    // were added.
    expect(() => contracts.margins.setLeverage(stake, 100)).toThrow('liquidated')
    expect(() => contracts.margins.setLeverage(stake, 2)).toThrow('not enough')
    expect(() => contracts.margins.adjust(stake, position, '301', false)).toThrow('more than')
    expect([stake.leverage, `${position.margin}`, `${balance().frozen}`]).toEqual(before)
    contracts.margins.setLeverage(stake, 16)
    // 8000 / 16 = 500, with the added 300 kept on top of it.
    expect(balance().frozen.toNumber()).toBeCloseTo(500 + 300, 0)
  })

  // 0.5 at about 25000 need 625: the 100 USDT go first and BTC covers the rest. At 24600 the loss
  // is 200 and the two fees about 12.4, so beyond the 100 USDT some 113 have to come from selling
  // BTC.
  test('coins serve as margin where a market takes them, and are sold for what is lost', () => {
    const { order, price, stake, contracts, balance, world, userId } = begin('BTC_USDT', '100')
    world.ledger.enter(userId, 'futures 1', 'BTC', 'deposit', { available: decimal('0.1') })
    order({ amount: '0.5' })
    // The fee has to be paid in the market's own coin.
    expect(balance().frozen.toNumber()).toBeCloseTo(100 - 6.25, 1)
    expect(balance('BTC').frozen.toNumber()).toBeCloseTo(525 / 25000, 3)
    price(24600)
    contracts.closeAll(stake)
    expect([balance().frozen.toNumber(), balance('BTC').frozen.toNumber()]).toEqual([0, 0])
    expect(balance('BTC').available.toNumber()).toBeCloseTo(0.1 - 113 / 24600, 3)
  })
})

/**
 * Gives undefined without a position, which `Number` turns into NaN at the caller.
 */
const liquidatePrice = (contracts: World['futures'], stake: ReturnType<typeof begin>['stake']) =>
  stake.positions[0] && liquidationPrice(contracts.purse, stake, stake.positions[0])

describe.each([
  ['futures', 'hedge', 'isolated'],
  ['futures', 'hedge', 'crossed'],
  ['futures', 'one-way', 'isolated'],
  ['futures', 'one-way', 'crossed'],
  ['second', 'hedge', 'isolated'],
  ['second', 'hedge', 'crossed'],
] as const)('%s: after two thousand random steps in %s mode with %s margin', (which, mode, margin) => {
  test('every coin is accounted for', () => {
    const { world, contracts, account, userId, balance, pass, markets } = begin('ETH_USDT', '20000', which)
    if (which === 'futures') world.ledger.enter(userId, account, 'BTC', 'deposit', { available: decimal('0.5') })
    // Both markets draw on one account and are paid in the same coin, so in crossed mode their
    // positions back one another.
    const stakes = ['ETH_USDT', 'BTC_USDT'].map((symbol) => contracts.stake(userId, markets.get(symbol) as never))
    const isOneWay = mode === 'one-way'
    for (const stake of stakes) contracts.margins.setMode(stake, { isOneWay, isIsolated: margin === 'isolated' })
    const random = world.chance('orders')
    // An empty list gives undefined in spite of the cast, so a picked position is checked before
    // use.
    const pick = <T>(list: readonly T[]) => list[Math.floor(random() * list.length)] as T
    // What a stake needs is rounded, so margins and frozen worth may differ by a trace.
    const dust = decimal('0.000001')
    const isFrozenRight = () => {
      for (const coin of ['USDT', 'BTC']) {
        // `Purse` books each freeze in the ledger and in the stake together, so the two sums must
        // agree exactly, down to their text.
        const held = stakes.reduce((all, stake) => all.plus(stake.heldOf(coin).amount), zero)
        expect(`${balance(coin).frozen}`).toBe(`${held}`)
      }
      for (const stake of stakes) {
        // Only isolated stakes must be fully covered; crossed ones freeze just as far as there is
        // something. Without open orders, nothing may be frozen beyond the margins.
        if (stake.isIsolated) expect(stake.margins.minus(stake.held).compare(dust)).toBeLessThan(0)
        if (!stake.orders.length) expect(stake.held.minus(stake.margins).compare(dust)).toBeLessThan(0)
        expect(stake.positions.length).toBeLessThanOrEqual(isOneWay ? 1 : 2)
      }
    }
    /** What is refused must change nothing. */
    const attempt = (act: () => void) => {
      // Amounts are turned into text because positions are changed in place.
      const now = () =>
        stakes.map((one) => [
          one.leverage,
          `${one.held}`,
          ...one.positions.map(({ amount, margin }) => `${amount} ${margin}`),
        ])
      const before = now()
      try {
        act()
      } catch (error) {
        // Only a refusal is a proper way to fail; another kind of error breaks the test.
        expect(error).toBeInstanceOf(Refused)
        expect(now()).toEqual(before)
      }
    }
    for (let i = 0; i < 2000; i++) {
      const stake = pick(stakes)
      const { market } = stake
      // Limit prices lie within 3 % of the last price on either side, so some orders trade at once
      // and others wait.
      const at = market.round(market.last * (0.97 + random() * 0.06))
      attempt(() =>
        contracts.place(userId, {
          market,
          isBuy: random() < 0.7,
          effect: isOneWay ? pick(['move', 'move', 'move', 'lessen']) : pick(['open', 'close']),
          amount: (0.001 + (random() * 30000) / market.last).toFixed(3),
          price: random() < 0.5 ? undefined : String(at),
          rule: pick([undefined, undefined, undefined, 'ioc', 'fok', 'maker']),
        }),
      )
      if (random() < 0.2 && stake.orders[0]) contracts.cancel(stake.orders[0])
      if (random() < 0.05) attempt(() => contracts.margins.setLeverage(stake, pick([5, 10, 20, 50])))
      const position = pick(stake.positions)
      if (position && random() < 0.2)
        attempt(() => contracts.margins.adjust(stake, position, (random() * 500).toFixed(4), random() < 0.5))
      if (position && random() < 0.05) attempt(() => contracts.margins.allow(stake, position, decimal(300)))
      if (random() < 0.05) {
        const [from, to] = random() < 0.5 ? ([account, 'spot'] as const) : (['spot', account] as const)
        // `spareFor` counts BTC by its worth, so even three tenths of it can exceed the free USDT.
        // The transfer may thus be refused, which `attempt` allows.
        const free =
          from === 'spot' ? world.ledger.balance(userId, from, 'USDT').available : contracts.purse.spareFor(stake)
        const part = decimal(free.times(decimal('0.3')).formatNum(8))
        attempt(() => world.ledger.transfer(userId, from, to, 'USDT', part))
      }
      if (random() < 0.3) {
        // Moves stay within 3 % either way, but one in ten may reach 20 %, enough to force
        // positions closed.
        const jump = random() < 0.1 ? 0.4 : 0.06
        market.set(market.round(market.last * (1 + (random() - 0.5) * jump)))
        world.followContract(market)
      }
      // Now and then eight hours pass at once, so that funding falls due during the run.
      pass(random() < 0.02 ? 8 * 3600 : 2)
      isFrozenRight()
    }
    for (const stake of stakes) {
      // Cancelling takes orders out of the list, hence the copy.
      for (const order of [...stake.orders]) contracts.cancel(order)
      contracts.closeAll(stake)
    }
    expect([`${balance().frozen}`, `${balance('BTC').frozen}`]).toEqual(['0', '0'])
    const orders = contracts.ordersOf(userId)
    // Guards against a run in which nearly everything was refused and the sums below would agree
    // for want of trades.
    expect(orders.filter(({ fills }) => fills.length).length).toBeGreaterThan(200)
    expect(orders.filter(({ entrustType }) => entrustType).length).toBeGreaterThan(0)
    // All positions are closed, so what was gained is what sales brought beyond what purchases cost.
    const traded = orders
      .flatMap(({ isBuy, fills }) => fills.map((fill) => ({ isBuy, ...fill })))
      .reduce((all, { isBuy, price, amount, fee }) => {
        const value = price.times(amount)
        return (isBuy ? all.minus(value) : all.plus(value)).minus(fee)
      }, zero)
    const entered = (coin: string, kinds: string[]) =>
      world.ledger
        .entries(userId)
        .filter((one) => one.account === account && one.coin === coin && kinds.includes(one.kind))
        .reduce((all, { available = zero }) => all.plus(available), zero)
    // Profit and fee entries are left out on purpose: `traded` counts them independently from the
    // fills, and adding them would count them twice.
    const others = entered('USDT', ['deposit', 'transfer', 'funding', 'insurance', 'convert'])
    expect(balance().available.toNumber()).toBeCloseTo(others.plus(traded).toNumber(), 3)
    // BTC is never traded for gain here, only deposited and sold as margin, and with nothing
    // frozen the margin entries cancel out. So this must match exactly.
    expect(`${balance('BTC').available}`).toBe(`${entered('BTC', ['deposit', 'convert'])}`)
  }, 20_000)
})
