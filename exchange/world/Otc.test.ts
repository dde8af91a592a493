import { expect, test } from 'vitest'
import { decimal } from './Ledger'
import { Refused } from './Refused'
import { World } from './World'

test('a thousand random steps later no coin is lost or made', () => {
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
  const before = `${sum()}`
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
      () => clock.advance(60_000 * random()),
    ]
    try {
      pick(steps)()
    } catch (error) {
      if (!(error instanceof Refused)) throw error
      refused++
    }
  }
  expect(refused).toBeLessThan(900)
  expect(new Set(otc.orders.map(({ status }) => status))).toEqual(new Set([0, 1, 2, 3, 5, 6, 7]))
  expect(`${sum()}`).toBe(before)
})
