import type { Method } from '../../call'
import { ranked } from '../../shared/ranking'
import { marginTerms } from '../../world/Loans'
import { Refused } from '../../world/Refused'

export const marketDepth: Method = ({ world, values }) => {
  const { currencyType, exchangeType, depth, length = '10' } = values
  const market = world.market(currencyType, exchangeType)
  const book = world.book(market, Number(length), Number(depth) || 0)
  return { ...book, currentPrice: market.last.toFixed(market.priceDigits) }
}

/** The newest first. The second and third figure are not used. */
export const indexMarketChart: Method = ({ world, values, need }) => {
  const { currencyType, exchangeType, size = '1000' } = values
  const market = world.market(currencyType, exchangeType)
  const step = Number(need('step'))
  if (!(step > 0) || step % 60) throw new Refused('2001', 'step is a number of whole minutes, in seconds')
  const bars = market.isSilent ? [] : market.chart(step).last(Number(size))
  return {
    chartData: bars
      .map(({ time, open, close, high, low, volume }) => [time, 0, 0, open, close, high, low, volume])
      .reverse(),
  }
}

/** The oldest first. */
export const getLastTrades: Method = ({ world, values: { marketName = '', lastId = '0' } }) => {
  const { trades, amountDigits, priceDigits } = world.marketNamed(marketName)
  return trades
    .filter(({ id }) => id > Number(lastId))
    .slice(-50)
    .map(({ id, time, price, amount, resting }) => ({
      tid: id,
      date: Math.floor(time / 1000),
      type: resting,
      trade_type: resting === 'sell' ? 'bid' : 'ask',
      amount: amount.toFixed(amountDigits),
      price: price.toFixed(priceDigits),
    }))
}

/** The first markets by their change (`dir` "1": the losers) or by their turnover, in the money that `rate` names. */
export const topData: Method = ({ world, values: { dir, turnover, rate } }) => {
  const quote = rate === 'cny' ? 'DQ' : 'USDT'
  return ranked(world, turnover === 'true' ? 'vol' : dir === '1' ? 'losers' : 'gainers', quote).map(
    ({ market, shown }) => {
      const { buy, sell } = world.bestPrices(market)
      return {
        area: quote === 'DQ' ? 2 : 1,
        market: market.symbol,
        showName: market.coin,
        marketShowName: market.name,
        currrency: market.coin,
        isLever: market.hasMargin,
        leverMultiple: market.hasMargin ? marginTerms.multiple : 0,
        lastPrice: shown.last,
        lastRmbPrice: shown.lastRmb,
        lastUsdPrice: shown.dollar,
        riseRate: shown.riseRate,
        hightPrice: shown.high,
        lowPrice: shown.low,
        buy1Price: buy.toFixed(market.priceDigits),
        sell1Price: sell.toFixed(market.priceDigits),
        vol: shown.vol,
        turnover: shown.turnover,
        turnover2u: shown.turnoverUsd,
        isMigration: false,
      }
    },
  )
}
