import { minute } from '../world/Clock'
import { dqInUsdt } from '../world/Coin'
import { seedFor } from '../world/chance'
import { SpotMarket } from '../world/SpotMarket'

type Row = [coin: string, quote: string, price: number, rest?: Partial<SpotMarket>]

const known = (now: number): Row[] => {
  const launch = {
    end: now + 24 * 60 * minute,
    openTime: now + 5 * minute,
    maxBuy: '1000',
    maxSell: '500',
    hold: '100',
    highest: '1.5',
    lowest: '0.5',
  }
  const margin = { hasMargin: true }
  return [
    ['QV', 'DQ', 4, margin],
    ['BTC', 'DQ', 200000, margin],
    ['ETH', 'DQ', 16000, margin],
    ['BTC', 'USDT', 25000, margin],
    ['ETH', 'USDT', 2000, margin],
    ['QV', 'USDT', 0.5, margin],
    ['XRP', 'USDT', 0.6],
    ['TRX', 'USDT', 0.1],
    ['LTC', 'USDT', 80, { isHidden: true }],
    ['NEW', 'USDT', 1, { launch }],
    ['HALT', 'USDT', 1, { launch: { ...launch, preStopTime: now, openTime: now + 60 * minute } }],
    ['XRP', 'DQ', 4.8, { isSilent: true }],
    // Nobody trades it. It tells what a dollar is in DQ.
    ['USDT', 'DQ', 1 / dqInUsdt, { isHidden: true, isSteady: true }],
  ]
}

/** A coin that only fills long lists. */
export const madeUp = (index: number): string => `C${String(index).padStart(3, '0')}`

/** The spot markets by their symbol. More than the known ones are made up, to fill long lists. */
export function createSpotMarkets(seed: number, now: () => number, count = 0): Map<string, SpotMarket> {
  const rows = known(now())
  for (let i = 1; rows.length < count; i++)
    for (const quote of ['USDT', 'DQ']) rows.push([madeUp(i), quote, 0.01 * 1.03 ** i])
  return new Map(
    rows.map(([coin, quote, price, rest]) => {
      const priceDigits = Math.max(2, 4 - Math.floor(Math.log10(price)))
      const amountDigits = coin === 'TRX' ? 0 : price > 100 ? 4 : 2
      const [own, past] = [seedFor(seed, `spot ${coin}/${quote}`), seedFor(seed, `past ${coin}`)]
      const market = new SpotMarket(coin, quote, price, priceDigits, amountDigits, own, now, past)
      return [market.symbol, Object.assign(market, rest)]
    }),
  )
}
