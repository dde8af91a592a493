import type { Call } from '../call'
import { day } from '../world/Clock'
import { isAbove } from '../world/Ledger'
import { status } from '../world/Otc'
import { coinsFor, mostMoney, type OtcAd } from '../world/OtcMarket'
import { timeText } from './timeText'
import { plain } from './valuation'

/** How the advertiser has traded in the last 30 days. */
function tradesOf({ world: { otc, now } }: Call, userId: string) {
  const recent = otc.orders.filter((order) => order.ad.userId === userId && order.time > now() - 30 * day)
  const done = recent.filter((order) => order.status === status.complete).length
  const failed = recent.filter(({ status: at }) => at === status.rejected || at === status.timedOut).length
  return { done, failed }
}

/** Others can still order on it. */
export const isOpen = (ad: OtcAd) => ad.isOnSale && isAbove(mostMoney(ad), ad.minMoney)

/** An advertisement as clients read it. */
export function rowOf(call: Call, ad: OtcAd) {
  const { market, price, minMoney } = ad
  const advertiser = call.world.people.get(ad.userId)
  const { done, failed } = tradesOf(call, ad.userId)
  const most = mostMoney(ad)
  return {
    id: ad.id,
    userId: Number(ad.userId),
    marketId: 1,
    nickName: advertiser?.nickName,
    headUrl: advertiser?.headUrl,
    userType: advertiser?.merchantType,
    last30dTradeTimes: done,
    last30dFailTradeTimes: failed,
    marketName: market.name,
    payWay: ad.payWays.join(),
    type: ad.side === 'buy' ? 1 : 2,
    price: plain(price),
    priceShow: plain(price),
    moneyUnit: market.fiat,
    amountUnit: market.coin,
    amount: plain(ad.amount),
    remainAmount: plain(ad.rest),
    remark: ad.remark,
    online: true,
    status: isOpen(ad) ? 1 : ad.isOnSale ? 3 : 2,
    completeAmount: plain(ad.amount.minus(ad.rest)),
    ...(ad.factor && { float: true, floatPer: ad.factor, minPrice: ad.minPrice, maxPrice: ad.maxPrice }),
    minMoney: plain(minMoney),
    maxMoney: plain(ad.maxMoney),
    maxMoney2: plain(most),
    minAmount: plain(coinsFor(ad, minMoney)),
    maxAmount: plain(coinsFor(ad, most)),
    createTime: ad.time,
    createTimeShow: timeText(ad.time),
    authLevel: ad.authLevel,
    registerDays: ad.registerDays,
    merchantOrderLimit: ad.daysBetween,
    last30dBuyTradeTimesLimit: ad.mostPurchases,
    hasOpenPriceProtect: ad.protection > 0,
    priceProtectLimit: ad.protection,
  }
}
