import { expect, test } from 'vitest'
import { take } from '../seed/otc'
import { inboxOf } from '../shared/inbox'
import { decimal } from './Ledger'
import { isLive, type OtcOrder } from './Otc'
import { Refused } from './Refused'
import type { User } from './users'
import { World } from './World'

test('a thousand random steps later no coin is lost or made, and only what is on offer or on its way is frozen', () => {
  const world = new World({ now: () => Date.UTC(2024, 0, 5) })
  const { otc, ledger, people, clock } = world
  const random = world.chance('test')
  const pick = <T>(list: readonly T[]): T => list[Math.floor(random() * list.length)] as T
  const sum = () =>
    people.all
      .flatMap(({ userId }) =>
        (['spot', 'futures 1'] as const).map((account) => ledger.balance(userId, account, 'USDT')),
      )
      .reduce((total, { available, frozen }) => total.plus(available).plus(frozen), decimal(0))
  /** Coins that are frozen for no offer and no order. */
  const others = () => {
    const held = [
      ...otc.ads.flatMap(({ market, side, isOnSale, rest }) =>
        market.coin === 'USDT' && side === 'sell' && isOnSale ? rest : [],
      ),
      ...otc.orders.flatMap((order) => (order.ad.market.coin === 'USDT' && isLive(order) ? order.amount : [])),
    ]
    const frozen = people.all.reduce(
      (all, { userId }) => all.plus(ledger.balance(userId, 'spot', 'USDT').frozen),
      decimal(0),
    )
    return `${held.reduce((all, one) => all.minus(one), frozen)}`
  }
  const before = [`${sum()}`, others()]
  const ads = otc.ads.filter(({ market }) => market.name === 'USDT/CNY')
  let refused = 0
  for (let i = 0; i < 1000; i++) {
    const ad = pick(ads)
    const order = pick(otc.orders)
    const user = pick(['10001', '10009', '10018'])
    const steps = [
      () =>
        otc.place(user, {
          adId: ad.id,
          price: `${ad.price}`,
          amount: String(100 + Math.floor(random() * 9000)),
          isMoney: true,
          payWay: 1,
          toFutures: random() < 0.5,
          channel: 0,
          accountId: otc.accounts.find(({ userId }) => userId === user)?.id,
        }),
      () => otc.accept(order),
      () => otc.reject(order),
      () => otc.pay(order),
      () => otc.release(order),
      () => otc.cancel(order, order.userId),
      () => otc.complain(order, 1, { userId: order.userId, content: '', pictures: ['/a.png'] }),
      () => otc.withdraw(order, order.userId),
      () => otc.decide(order, pick(['buyer', 'seller'])),
      () => (random() < 0.2 && ad.isOnSale ? otc.takeOffSale(ad) : undefined),
      () => otc.edit(ad, { ...ad, amount: ad.amount.plus(decimal(1)) }),
      () => clock.advance(240_000 * random()),
    ]
    try {
      pick(steps)()
    } catch (error) {
      if (!(error instanceof Refused)) throw error
      refused++
    }
  }
  expect(refused).toBeLessThan(900)
  expect(otc.orders.map(({ status }) => status)).toEqual(expect.arrayContaining([0, 1, 2, 3, 5, 6, 7]))
  expect(otc.orders.filter(({ appeal }) => appeal).length).toBeGreaterThan(5)
  expect([`${sum()}`, others()]).toEqual(before)
})

test('an offer gives no more than it has, its orders keep their price, and nobody stumbles over one that is too small', () => {
  const world = new World({ now: () => Date.UTC(2024, 0, 5) })
  const { otc, clock } = world
  const ad = otc.ads.find(
    ({ userId, side, market }) => userId === '10013' && side === 'sell' && market.name === 'USDT/CNY',
  )
  if (!ad) throw new Error('Nobody sells')
  const order = (amount: string) =>
    otc.place('10001', {
      adId: ad.id,
      price: `${ad.price}`,
      amount,
      isMoney: false,
      payWay: 1,
      toFutures: false,
      channel: 0,
    })
  expect(() => order(`${ad.rest.plus(decimal('0.0001'))}`)).toThrow(Refused)
  const placed = order('100')
  const price = `${ad.price}`
  otc.takeOffSale(ad)
  const changes = { ...ad, price: ad.price.plus(decimal(1)) }
  expect(() => otc.edit(ad, { ...changes, side: 'buy' })).toThrow(Refused)
  otc.edit(ad, changes)
  expect([`${placed.price}`, `${ad.price}`]).toEqual([price, `${changes.price}`])

  otc.publish({ ...ad, userId: '10001', side: 'buy', amount: decimal(1), minMoney: decimal(1000) })
  expect(() => clock.advance(60_000)).not.toThrow()
})

test('what people buy reaches the contract account that trades with it, and money goes where the seller has an account', () => {
  const { otc, ledger } = new World({ now: () => Date.UTC(2024, 0, 5) })
  const buy = (coin: string, payWay = 1) => {
    const ad = otc.ads.find(({ userId, side, market }) => userId === '10013' && side === 'sell' && market.name === coin)
    if (!ad) throw new Error('Nobody sells')
    const wanted = { adId: ad.id, price: `${ad.price}`, amount: '1000', isMoney: true, channel: 0 }
    const order = otc.place('10002', { ...wanted, payWay, toFutures: true })
    otc.accept(order)
    otc.release(order)
    return order.amount
  }
  for (const [coin, account] of [
    ['USDT', 'futures 1'],
    ['BTC', 'futures 1'],
    ['DQ', 'futures 2'],
  ] as const)
    expect(`${buy(`${coin}/CNY`)}`).toBe(`${ledger.balance('10002', account, coin).available}`)
  expect(() => buy('ETH/CNY')).toThrow('ETH can only go to the spot account')
  otc.accounts.splice(0, otc.accounts.length, ...otc.accounts.filter(({ type }) => type !== 2))
  expect(() => buy('USDT/CNY', 2)).toThrow('Choose a payment method')
})

test('the inbox tells a merchant of a new order, and each side how the other one ends it', () => {
  const world = new World({ now: () => Date.UTC(2024, 0, 5) })
  const { otc, people } = world
  const [buyer, merchant] = ['new', 'shop2'].map((name) => people.find(`${name}@example.com`)) as [User, User]
  const ad = otc.ads.find(({ userId, side }) => userId === merchant.userId && side === 'sell')
  if (!ad) throw new Error('Nobody sells')
  const told = (act: (order: OtcOrder) => void) => {
    const order = take(otc, ad, buyer.userId)
    act(order)
    const about = `orderId=${order.id}`
    return [buyer, merchant].map((user) =>
      inboxOf(world, user).flatMap(({ appParam, englishContent }) =>
        appParam === about ? (/new|wants|accepted|answer|cancelled/.exec(englishContent) ?? []) : [],
      ),
    )
  }
  expect(told(() => {})).toEqual([[], ['wants']])
  expect(told(otc.reject)).toEqual([['accepted'], ['wants']])
  expect(told(otc.timeOut)).toEqual([['answer'], ['wants']])
  const cancel = (order: OtcOrder) => {
    otc.accept(order)
    otc.cancel(order, buyer.userId)
  }
  expect(told(cancel)[1]?.toSorted()).toEqual(['cancelled', 'wants'])
})
