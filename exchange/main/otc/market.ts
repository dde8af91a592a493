import type { Call, Method } from '../../call'
import { firstPurchase } from '../../shared/customers'
import { isOpen, rowOf } from '../../shared/otcAds'
import { pageOf } from '../../shared/records'
import { decimal, isAbove } from '../../world/Ledger'
import { mostMoney, type OtcAd, type OtcMarket } from '../../world/OtcMarket'
import { Refused } from '../../world/Refused'

const fiatSigns: Record<string, string> = { CNY: '¥', USD: '$', HKD: 'HK$', VND: '₫' }

function pair(market: OtcMarket) {
  const { coin, fiat, name, priceDigits, digits, moneyDigits, floats, isVisible } = market
  return {
    symbol: `${coin}${fiat}`.toLowerCase(),
    currencyType: coin,
    exchangeType: fiat,
    marketName: name,
    isOpenFloatPrice: floats,
    isVisible,
    isTrans: 1,
    minTradeMoney: '100',
    maxTradeMoney: '500000',
    exchangeBixDian: priceDigits,
    numberBixDian: digits,
    totalMoneyPrecision: moneyDigits,
    firstBuyTradeMaxMoney: firstPurchase(fiat),
  }
}

/** The markets, the fiats, and the order in which the fiats are offered. */
export const getOtcMarket: Method = ({ world: { otc } }) => ({
  transPairs: otc.markets.map(pair),
  basicCoins: Object.entries(fiatSigns).map(([code, symbol], index) => ({
    id: index + 1,
    showName: code,
    name: code,
    symbol,
    sort: index,
    status: 1,
    showPayNote: true,
  })),
  transArea: Object.keys(fiatSigns),
})

/** It can be found: its advertiser takes orders, too. */
const isOffered = ({ world }: Call, ad: OtcAd) => isOpen(ad) && !world.otc.stopped.has(ad.userId)

/** What others offer, the best price first. Type "2" lists who sells coins, "1" who buys them. */
export const getOnlineAdList: Method = (call) => {
  const { world, guest, values, need } = call
  const side = need('type', '1', '2') === '1' ? 'buy' : 'sell'
  const { payWay, authLevel, amount, isOnlyAuthBusiness } = values
  const name = need('marketName')
  if (!world.otc.markets.some((market) => market.name === name)) throw new Refused('1002', `There is no market ${name}`)
  const ads = world.otc.ads
    .filter((ad) => isOffered(call, ad) && ad.market.name === name && ad.side === side)
    .filter((ad) => !payWay || ad.payWays.includes(Number(payWay)))
    .filter((ad) => !authLevel || ad.authLevel === Number(authLevel))
    .filter(
      (ad) => !amount || (Number(`${ad.minMoney}`) <= Number(amount) && Number(amount) <= Number(`${mostMoney(ad)}`)),
    )
    .filter((ad) => !isOnlyAuthBusiness || (world.people.get(ad.userId)?.merchantType ?? 0) > 2)
    .sort((a, b) => (side === 'sell' ? a.price.compare(b.price) : b.price.compare(a.price)))
  // The best offer of a certified merchant stands above the first page.
  const certified = ads.find((ad) => (world.people.get(ad.userId)?.merchantType ?? 0) > 2)
  return {
    onlineAdList: pageOf(ads, values).map((ad) => rowOf(call, ad)),
    ...(Number(values.pageIndex ?? 1) === 1 && { fastAdList: certified ? [rowOf(call, certified)] : [] }),
    ...(guest && { userRegisterDays: 400, userAuthLevel: guest.verification }),
  }
}

/** The best offers for an amount, without looking for them. Nobody is matched with themselves. */
export const fastOtcAd: Method = (call) => {
  const { world, user, need, values } = call
  const side = need('isBuy', '1', '2') === '1' ? 'buy' : 'sell'
  const isMoney = need('amountType', '1', '2') === '2'
  /** Who names no amount gets every offer. */
  const typed = values.price ? decimal(values.price) : undefined
  const payWay = Number(need('payWay'))
  const name = need('marketName')
  const fits = (ad: OtcAd) => {
    if (!typed) return true
    const money = isMoney ? typed : typed.times(ad.price)
    return !isAbove(ad.minMoney, money) && !isAbove(money, mostMoney(ad))
  }
  const ads = world.otc.ads
    .filter((ad) => isOffered(call, ad) && ad.market.name === name && ad.side === side && ad.userId !== user.userId)
    .filter((ad) => ad.payWays.includes(payWay) && fits(ad))
    .sort((a, b) => (side === 'sell' ? a.price.compare(b.price) : b.price.compare(a.price)))
  if (!ads.length) throw new Refused('60000', { zh: '没有匹配的广告', en: 'No offer fits' })
  return { list: ads.map((ad) => rowOf(call, ad)) }
}
