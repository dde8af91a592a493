import type { Method } from '../call'
import { secondMarket } from '../shared/contractMarket'

export const balance: Method = ({ world, user }) =>
  world.ledger.balance(user.userId, 'second contract', 'USDT').available.toString()

/** The markets by their kinds. */
export const symbols: Method = ({ world, isChinese }) => {
  const markets = [...world.contractMarkets.values()].filter((market) => market.hasSecondContract)
  const kinds = [
    { zh: '主流币', en: 'Majors', coins: ['BTC', 'ETH'] },
    { zh: '平台币', en: 'Platform coin', coins: ['QV'] },
  ]
  return kinds.map(({ zh, en, coins }) => ({
    kind_name: isChinese ? zh : en,
    symbols: markets.filter(({ coin }) => coins.includes(coin)).map(({ symbol }) => symbol),
  }))
}

/** `info/BTC_USDT` */
export const info: Method = (call) => {
  const { priceDigits, amountDigits, maxLeverage, mark } = secondMarket(call, call.rest[0])
  return {
    price_precision: priceDigits,
    amount_precision: amountDigits,
    max_level: maxLeverage,
    mark_price: mark.toFixed(priceDigits),
  }
}
