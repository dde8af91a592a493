import type { Method } from '../call'
import { decimal, isAbove } from '../world/Ledger'
import { Refused } from '../world/Refused'
import { readNumber } from '../world/readNumber'

const least = 0.0001

/** Audit tokens, marked by `molCoin` 1, and the coins that they stand for. */
export const getExCurrencyList: Method = ({ world }) => {
  const coins = [...world.coins.values()]
  const shown = coins.filter(({ code, auditOf }) => auditOf || coins.some((one) => one.auditOf === code))
  return shown.map(({ code, digits, auditOf }, index) => ({
    id: index + 1,
    amountDecimal: digits,
    createTime: 1_700_000_000_000,
    modifyTime: 1_700_000_000_000,
    currencyName: code,
    feeRate: 0,
    maxExAmt: 1_000_000,
    minExAmt: least,
    molCoin: auditOf ? 1 : 0,
  }))
}

export const getExchangePrice: Method = ({ world, need }) =>
  world.conversions.price(need('fromCurrency'), need('toCurrency')).toNumber()

export const getExUsdtAmt: Method = ({ world, user }) => world.conversions.quota(user.userId).toNumber()

/** Turns the daily conversion on or off, or only says which it is. */
export const autoExUsdt: Method = ({ world, user: { userId }, values: { autoExUsdt: wanted } }) => {
  const { automatic } = world.conversions
  if (wanted === '1') automatic.add(userId)
  if (wanted === '0') automatic.delete(userId)
  return Number(automatic.has(userId))
}

/** At the price of the moment. The amount may come as "1e-7". */
export const quickExchange: Method = (call) => {
  const { need, user } = call
  const amount = readNumber(need('exchangeAmt'), 8)
  if (isAbove(decimal(least), amount)) throw new Refused('2003', { zh: '兑换数量过小', en: 'The amount is too small' })
  call.world.conversions.convert(user.userId, need('fromCurrency'), need('toCurrency'), amount)
  call.message = { zh: '兑换成功', en: 'Converted' }
}
