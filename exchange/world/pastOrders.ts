import type { SpotMarket } from './SpotMarket'
import type { World } from './World'

const hour = 3600_000
const names = ['BTC/USDT', 'ETH/USDT', 'QV/USDT', 'BTC/DQ', 'QV/DQ']

/** Gives a user six days of spot orders, at the prices of those days, and a long list of open ones. */
export function livePast({ clock, spot, marketNamed, chance }: World, userId: string): void {
  const now = clock.now
  const random = chance(`past ${userId}`)
  for (let ago = 144; ago >= 1; ago -= 1.5) {
    const market = marketNamed(names[Math.floor(random() * names.length)] as string)
    const { last } = market
    clock.set(now - ago * hour)
    market.last =
      market
        .chart(3600)
        .last(146)
        .at(-1 - Math.ceil(ago))?.close ?? last
    const order = {
      market,
      side: random() < 0.5 ? ('buy' as const) : ('sell' as const),
      amount: small(market, random()),
    }
    const kind = random()
    if (kind < 0.2) spot.cancel(spot.place(userId, { ...order, ...atPrice(market, order.side === 'buy' ? 0.9 : 1.1) }))
    else spot.place(userId, { ...order, ...atPrice(market, 1), rule: kind < 0.4 ? 'ioc' : 'fok' })
    market.last = last
  }
  const market = marketNamed('ETH/DQ')
  for (let count = 42; count >= 1; count--) {
    clock.set(now - count * hour)
    const order = { market, side: 'buy' as const, amount: '0.01', ...atPrice(market, 0.9 - count / 1000) }
    spot.place(userId, order)
    spot.place(userId, { ...order, triggerPrice: order.price })
  }
  clock.set(now)
}

const atPrice = (market: SpotMarket, part: number) => ({ price: String(market.round(market.last * part)) })
const small = (market: SpotMarket, random: number) =>
  ((10 + random * 90) / market.last / (market.quote === 'DQ' ? 0.125 : 1)).toFixed(market.amountDigits)
