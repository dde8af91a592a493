import type { Method } from '../call'
import { figures } from '../world/figures'
import type { SpotMarket } from '../world/SpotMarket'
import type { World } from '../world/World'

/** A market's ticker, and the figures inside it. */
function ticker(world: World, market: SpotMarket) {
  const { first: _, ...shown } = figures(market)
  const { buy, sell } = world.bestPrices(market)
  const rate = Number(shown.dollar) / market.last
  const dollars = (price: number) => (price * rate).toFixed(Math.max(2, market.priceDigits))
  return {
    symbol: market.symbol,
    name: market.name,
    cName: market.coin,
    coinName: market.coin,
    exeByRate: 1,
    time: String(world.now()),
    type: '0',
    moneyType: '1',
    fiat: market.quote,
    ticker: {
      ...shown,
      buy: buy.toFixed(market.priceDigits),
      buydollar: dollars(buy),
      sell: sell.toFixed(market.priceDigits),
      selldollar: dollars(sell),
    },
  }
}

/** By names such as tnxbtcdq or btc_dq, joined with ",". Names that no market has are left out. */
export const getTickers: Method = ({ world, values: { market = '' } }) =>
  market.split(',').flatMap((name) => {
    const found = world.spotMarkets.get(`tnx${name.toLowerCase().replace(/^tnx|_/g, '')}`)
    return found && !found.isSilent ? [ticker(world, found)] : []
  })

export const getTickersByArea: Method = ({ world, values: { area = '' } }) =>
  [...world.spotMarkets.values()]
    .filter((market) => !market.isSilent && (!area || market.quote === area.toUpperCase()))
    .map((market) => ticker(world, market))

/** What the coins are called. */
export const getPlatformSet: Method = ({ world }) => {
  const codes = new Set([...world.spotMarkets.values()].flatMap(({ coin, quote }) => [coin, quote]))
  return {
    version: '1',
    platformSets: [...codes].map((code) => {
      const { zh, en, hk } = world.coins.get(code)?.names ?? { zh: code, en: code, hk: code }
      return {
        symbol: code.toLowerCase(),
        name: code,
        englishName: en,
        currencyType: code,
        exchangeType: '',
        isVisible: '1',
        isThird: '0',
        currencyCName: zh,
        currencyEName: en,
        currencyHKName: hk,
      }
    }),
  }
}
