import type { Call, Method } from '../call'
import { transferDigits } from '../shared/contractArea'
import { Refused } from '../world/Refused'
import { tiersOf } from '../world/tiers'

// The client asks for these lists once and keeps them for all areas, so each holds the rows of all of them.

const version = 1
const idOf: Record<string, number> = { USDT: 1, DQ: 2, BTC: 3, ETH: 4, KUSD: 5, KBTC: 6, KETH: 7, QV: 8, LTC: 9 }
const markets = ({ world }: Call) => [...world.contractMarkets.values()]

export const getMarketList: Method = (call) => ({
  version,
  marketList: markets(call).map((market) => {
    const { id, symbol, coin, quote, priceDigits, amountDigits, contractType } = market
    const { price, amount } = market.formDigits ?? { price: priceDigits, amount: amountDigits }
    const [buyerCurrencyId, sellerCurrencyId] = [String(idOf[quote]), String(idOf[coin])]
    return {
      id,
      symbol,
      marketName: symbol,
      marketType: 1,
      contractType,
      status: market.isOpen ? 1 : 0,
      buyerCurrencyId,
      buyerCurrencyName: quote,
      sellerCurrencyId,
      sellerCurrencyName: coin,
      marginCurrencyId: buyerCurrencyId,
      marginCurrencyName: quote,
      marginCoins: market.marginCoins,
      amountDecimal: amountDigits,
      priceDecimal: priceDigits,
      marginDecimal: 4,
      feeDecimal: 8,
      checkAmountDecimal: amount,
      checkPriceDecimal: price,
      depth: market.steps,
      defaultLeverage: 20,
      defaultMarginMode: 1,
      defaultPositionsMode: 2,
      maxLeverage: market.maxLeverage,
      minAmount: (10 ** -amount).toFixed(amount),
      maxAmount: String(Math.ceil(1e7 / market.last)),
      minTradeMoney: '5',
      maxTradeMoney: '10000000',
      minFundingRate: '-0.0075',
      maxFundingRate: '0.0075',
      defaultFeeRate: '0.0005',
      riskWarnRatio: '0.8',
      lastTradePrice: market.last.toFixed(priceDigits),
      createTime: '1600000000000',
      enableTime: '1600000000000',
      leverage: true,
      isSupportMixMargin: market.marginCoins ? 1 : 0,
      onlyWhitelistVisible: market.onlyWhitelistVisible ? 1 : 0,
    }
  }),
})

export const getCurrencyList: Method = ({ world }) => ({
  version,
  currencyList: ['USDT', 'DQ', 'BTC', 'ETH', 'KUSD', 'KBTC', 'KETH'].map((code) => ({
    id: idOf[code],
    siteCurrencyId: idOf[code],
    name: code.toLowerCase(),
    showName: code,
    unitDecimal: transferDigits(world, code),
    contractType: code === 'DQ' ? 2 : ['BTC', 'ETH'].includes(code) ? 3 : 1,
    show: true,
    marginCurrency: true,
    virtual: code.startsWith('K'),
    canTransfer: !code.startsWith('K'),
  })),
})

export const getFeeRatioList: Method = (call) => ({
  version,
  feeRatioList: markets(call).map(({ id, symbol }) => ({
    vip: 0,
    marketId: id,
    marketName: symbol,
    makerRatio: '0.0002',
    takerRatio: '0.0005',
    createTime: 1600000000000,
  })),
})

/** Type 1 is the margin for opening, 2 the margin that must be kept. */
export const getMargin: Method = (call) => ({
  version,
  marginList: markets(call).flatMap((market) =>
    tiersOf(market).map(({ level, maxLeverage, minPosition, maxPosition, openRate, keepRate, quickAmount }) => {
      const tier = { marketId: market.id, marketName: market.symbol, level, maxPosition }
      return call.values.type === '2'
        ? { ...tier, minPosition, marginRate: keepRate.toFixed(5), quickAmount: quickAmount.toFixed(2) }
        : { ...tier, maxLeverage, marginRate: openRate.toFixed(5) }
    }),
  ),
})

const hours = 3600_000

/** The next payment comes at midnight, 8 and 16 o'clock UTC; the exchange writes it in its own time, UTC+8. */
export const getFundingRate: Method = (call) => {
  const market = markets(call).find(({ id }) => id === call.values.marketId)
  if (!market) throw new Refused('10002', { zh: '没有该市场', en: 'There is no such market' })
  const next = (Math.floor(call.world.now() / (8 * hours)) + 1) * 8 * hours
  return {
    fundingRate: market.fundingRate,
    nextCalculateTime: new Date(next + 8 * hours).toISOString().slice(0, 19),
  }
}

/** People on the white list see markets that others don't. */
export const inWhiteList: Method = ({ user }) => user.isWhite
