import type { Method } from '../call'

const share = [0.2, 0.3, 0.5]

/** How much of the last 24 hours was bought and sold, in small, middle and large trades. */
export const getFundDistribute: Method = ({ world, values: { marketName = '' } }) => {
  const market = world.marketNamed(marketName)
  const { first, volume } = market.day()
  // More is bought while the price rises.
  const bought = Math.min(0.9, Math.max(0.1, 0.5 + 5 * (market.last / first - 1)))
  const part = (side: number, kind: number) => Number((volume * side * (share[kind] ?? 1)).toFixed(market.amountDigits))
  const [buy, sell] = [bought, 1 - bought]
  return {
    obj: {
      buyVolume: part(buy, 3),
      smallTransBuyVolume: part(buy, 0),
      middleTransBuyVolume: part(buy, 1),
      sellVolume: part(sell, 3),
      smallTransSellVolume: part(sell, 0),
      middleTransSellVolume: part(sell, 1),
      largeTransBuyVolume: part(buy, 2),
      largeTransSellVolume: part(sell, 2),
      buyAmount: part(buy, 3) * market.last,
      sellAmount: part(sell, 3) * market.last,
      priceCoin: market.quote,
      smallTransBuyCount: 120,
      middleTransBuyCount: 40,
      largeTransBuyCount: 8,
      smallTransSellCount: 110,
      middleTransSellCount: 38,
      largeTransSellCount: 9,
    },
  }
}

/** The largest of the latest trades, the newest first: time, side (0 for a buy), amount, price and value. */
export const getBigRecord: Method = ({ world, values: { marketName = '', pageSize = '20' } }) => {
  const { trades, priceDigits, amountDigits } = world.marketNamed(marketName)
  const largest = [...trades].sort((a, b) => b.amount - a.amount).slice(0, Number(pageSize))
  return {
    array: largest
      .sort((a, b) => b.time - a.time)
      .map(({ time, resting, amount, price }) => [
        ...[time, resting === 'sell' ? 0 : 1, amount.toFixed(amountDigits), price.toFixed(priceDigits)],
        (amount * price).toFixed(2),
      ]),
  }
}

/** What came in or went out in each of the last intervals, which last so many minutes; the newest first. */
export const getKline: Method = ({ world, values: { marketName = '', timeRange = '30', size = '48' } }) => ({
  array: world
    .marketNamed(marketName)
    .chart(Number(timeRange) * 60)
    .last(Number(size))
    .map(({ time, open, close, volume }) => [time * 1000, (volume * Math.sign(close - open) * 0.2).toFixed(4)])
    .reverse(),
})
