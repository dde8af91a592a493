import type { Method } from '../call'
import type { Bar } from '../world/Chart'
import type { PriceAlert } from '../world/PriceAlerts'

const share = [0.2, 0.3, 0.5]

/** What came in during a bar, less what went out: more is bought while the price rises. */
const inflow = ({ open, close, volume }: Bar) => 0.2 * volume * Math.sign(close - open)

/** How much of the last 24 hours was bought and sold, in small, middle and large trades. */
export const getFundDistribute: Method = ({ world, values: { marketName = '' } }) => {
  const market = world.marketNamed(marketName)
  const halfHours = market.chart(1800).last(48)
  const sum = (figure: (bar: Bar) => number) => halfHours.reduce((all, bar) => all + figure(bar), 0)
  const [volume, net] = [sum((bar) => bar.volume), sum(inflow)]
  const [buy, sell] = [(volume + net) / 2, (volume - net) / 2]
  const part = (side: number, kind: number) => Number((side * (share[kind] ?? 1)).toFixed(market.amountDigits))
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
    .map((bar) => [bar.time * 1000, inflow(bar).toFixed(4)])
    .reverse(),
})

const written = ({ id, marketName, warnPrice, noticeType, dir, frequency }: PriceAlert) => ({
  id,
  marketName,
  warnPrice,
  noticeType,
  dir,
  frequency,
})

/** The user's price alerts for a market. */
export const getPriceWarnsList: Method = ({ world, user, need }) => ({
  array: world.alerts.of(user, world.marketNamed(need('marketName'))).map(written),
})

export const setPriceWarns: Method = ({ world, user, values: { warnPrice = '', dir }, need }) =>
  world.alerts.add(user, world.marketNamed(need('marketName')), {
    warnPrice,
    noticeType: Number(need('noticeType', '1', '2', '3')),
    frequency: Number(need('frequency', '0', '1', '2')),
    dir: dir ? Number(dir) : undefined,
  })

export const delPriceWarns: Method = ({ world, user, need }) =>
  world.alerts.remove(user, need('ids').split(',').map(Number))

/** All of them, by market (`sortType` "1") or by price ("2"), the smallest first with `sortDir` "0". */
export const getPriceWarnsPage: Method = ({ world, user, values: { sortType, sortDir } }) => {
  const alerts = world.alerts.of(user)
  const side = sortDir === '1' ? -1 : 1
  if (sortDir && sortType === '1') alerts.sort((a, b) => side * a.marketName.localeCompare(b.marketName))
  if (sortDir && sortType === '2') alerts.sort((a, b) => side * (Number(a.warnPrice) - Number(b.warnPrice)))
  return { data: alerts.map(written) }
}
