import { day, hour } from '../world/Clock'
import { decimal, negative } from '../world/Ledger'
import type { World } from '../world/World'
import { pledgeOffers } from './pledgeTerms'

const loans = [
  { coin: 'USDT', amount: '1000', pledge: 'ETH', pledged: '1' },
  { coin: 'DQ', amount: '20000', pledge: 'BTC', pledged: '0.2' },
  { coin: 'USDT', amount: '500', pledge: 'BTC', pledged: '0.05' },
]

/** Gives a user loans against a pledge in every state: most redeemed, two sold, two open. */
export function livePledges({ clock, pledges, marketNamed }: World, userId: string): void {
  const now = clock.now
  const take = (index: number, daysAgo: number) => {
    const { coin, amount, pledge, pledged } = loans[index % loans.length] as (typeof loans)[number]
    const offer = pledgeOffers.find((one) => one.coin === coin && one.days === 30)
    if (!offer) throw new Error(`No ${coin} is lent`)
    clock.set(now - daysAgo * day)
    return pledges.take(userId, offer, decimal(amount), pledge, decimal(pledged))
  }
  for (let index = 0; index < 42; index++) {
    const order = take(index, 60 - index)
    clock.set(clock.now + 2 * hour)
    pledges.charge(order)
    pledges.adjust(order, order.pledged.times(decimal('0.1')))
    pledges.adjust(order, negative(order.pledged.times(decimal('0.05'))))
    pledges.repay(order, pledges.figures(order).debt)
  }
  // A little more than the debt was left, then less than it.
  for (const [index, fall] of [0.57, 0.4].entries()) {
    const order = take(index, 12 - index)
    const market = marketNamed(`${order.pledgeCoin}/DQ`)
    const price = market.last
    clock.set(clock.now + 5 * hour)
    market.set(price * fall)
    pledges.sell(order)
    market.set(price)
  }
  for (const [index, days] of [3, 1].entries()) {
    const order = take(index + 1, days)
    for (let hours = 1; hours < 24 * days; hours++) pledges.charge(order)
  }
  clock.set(now)
}

/** Lets a user save for some weeks: every morning, after the income of the day before. */
export function liveSavings({ clock, wealth }: World, userId: string): void {
  const now = clock.now
  const { today } = wealth
  const amounts = ['200', '0.01', '0.1']
  for (let daysAgo = 45; daysAgo >= 0; daysAgo--) {
    clock.set(today - daysAgo * day)
    wealth.pay()
    if (!daysAgo) continue
    clock.set(clock.now + 2 * hour)
    for (const [index, amount] of amounts.entries()) {
      const product = wealth.products[index]
      if (!product) continue
      wealth.save(userId, product, decimal(amount))
      if (daysAgo % 2) wealth.takeOut(userId, product, decimal(amount).over(decimal(2)))
    }
  }
  clock.set(now)
}
