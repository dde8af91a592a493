import { hour } from '../world/Clock'
import { dqInUsdt } from '../world/Coin'
import type { Market } from '../world/Market'
import type { SpotMarket } from '../world/SpotMarket'
import { accountOf, type NewSpotOrder } from '../world/SpotOrder'
import type { World } from '../world/World'

interface Place {
  /** The code of an account. */
  type: string
  /** The markets in which it trades, and the one in which orders are left waiting. */
  names: string[]
  waiting: string
  /** Between two orders, in hours. */
  pause: number
}
const places: Place[] = [
  { type: '0', names: ['BTC/USDT', 'ETH/USDT', 'QV/USDT', 'BTC/DQ', 'QV/DQ'], waiting: 'ETH/DQ', pause: 1.5 },
  { type: '1', names: ['BTC/USDT'], waiting: 'BTC/USDT', pause: 3 },
  { type: '2', names: ['BTC/USDT', 'ETH/USDT'], waiting: 'ETH/USDT', pause: 3 },
]

/** Gives a user six days of orders in all accounts, at the prices of those days, and long lists of waiting ones. */
export function liveOrders(world: World, userId: string): void {
  const now = world.clock.now
  for (const { type, names, waiting, pause } of places) {
    const random = world.chance(`past ${type} ${userId}`)
    for (let ago = 144; ago >= 1; ago -= pause) {
      world.clock.set(now - ago * hour)
      const market = world.marketNamed(names[Math.floor(random() * names.length)] as string)
      atOldPrice(market, ago, () => trade(world, userId, type, market, random))
      const left = Math.ceil(ago / pause)
      if (left <= 42) leaveWaiting(world, userId, type, world.marketNamed(waiting), left)
    }
  }
  world.clock.set(now)
}

/** Does something at the price of so many hours ago. */
export function atOldPrice(market: Market, ago: number, act: () => void): void {
  const { last } = market
  const bars = market.chart(3600).last(146)
  market.last = bars.at(-1 - Math.ceil(ago))?.close ?? last
  act()
  market.last = last
}

/** An order that is filled, or in part, or taken back. */
function trade({ spot }: World, userId: string, type: string, market: SpotMarket, random: () => number): void {
  const side = random() < 0.5 ? 'buy' : 'sell'
  const order = { market, account: accountOf(type, market), side, amount: small(market, random()) } as const
  const kind = random()
  if (kind < 0.2) spot.cancel(spot.place(userId, { ...order, ...atPrice(market, side === 'buy' ? 0.9 : 1.1) }))
  else spot.place(userId, { ...order, ...atPrice(market, 1), rule: kind < 0.4 ? 'ioc' : 'fok' })
}

/** An order and a plan order far below the price, and a plan order that was triggered or taken back. */
function leaveWaiting({ spot }: World, userId: string, type: string, market: SpotMarket, left: number): void {
  const { last } = market
  const price = atPrice(market, 0.9 - left / 1000)
  const account = accountOf(type, market)
  const order: NewSpotOrder = { market, account, side: 'buy', amount: small(market, 0.2), ...price }
  // The price came down to some of them for a moment: they are half filled.
  if (left % 7 === 0) market.last = Number(order.price)
  spot.place(userId, order)
  market.last = last
  spot.place(userId, { ...order, triggerPrice: order.price })

  const plan = spot.place(userId, { ...order, ...atPrice(market, 1), triggerPrice: order.price })
  if (left % 2) {
    spot.cancel(plan)
    return
  }
  spot.complete(plan)
  const [limit] = spot.of(userId)
  if (limit?.status === '3') spot.complete(limit)
}

const atPrice = (market: SpotMarket, part: number) => ({ price: String(market.round(market.last * part)) })
const small = (market: SpotMarket, random: number) =>
  ((10 + random * 90) / market.last / (market.quote === 'DQ' ? dqInUsdt : 1)).toFixed(market.amountDigits)
