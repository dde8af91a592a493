import { day } from '../world/Clock'
import { decimal, isAbove } from '../world/Ledger'
import { isLive, type Otc, type OtcOrder, status } from '../world/Otc'
import type { OtcAd } from '../world/OtcMarket'
import { Refused } from '../world/Refused'

const counts = (order: OtcOrder) => isLive(order) || order.status === status.complete

/** How often somebody has traded on a merchant's offers within some days. */
export const ordersWith = (otc: Otc, userId: string, merchant: string, since: number): number =>
  otc.of(userId, false).filter((order) => order.ad.userId === merchant && order.time > since && counts(order)).length

export const purchasesOf = (otc: Otc, userId: string): OtcOrder[] =>
  otc.of(userId, false).filter((order) => order.ad.side === 'sell' && order.status === status.complete)

/** The most money of somebody's first purchase, in a fiat. */
export const firstPurchase = (fiat: string): string => (fiat === 'VND' ? '60000000' : '20000')

/** Refuses whom an advertiser doesn't want, whatever the client has checked before. */
export function checkCustomer(otc: Otc, ad: OtcAd, userId: string, money: string, now: number): void {
  if (otc.blocks.some((block) => block.userId === ad.userId && block.blocked === userId))
    throw new Refused('2033', { zh: '该商家不接受您的订单', en: 'This merchant does not take your orders' })
  if (ad.daysBetween && ordersWith(otc, userId, ad.userId, now - ad.daysBetween * day))
    throw new Refused('2034', { zh: '您近期已与该商家交易', en: 'You have traded with this merchant a short time ago' })
  if (ad.side === 'buy') return
  const purchases = purchasesOf(otc, userId)
  const most = firstPurchase(ad.market.fiat)
  if (!purchases.length && isAbove(decimal(money), decimal(most)))
    throw new Refused('2035', {
      zh: `首次购买最多${most} ${ad.market.fiat}`,
      en: `A first purchase can be ${most} ${ad.market.fiat} at most`,
    })
  const recent = purchases.filter(({ time }) => time > now - 30 * day).length
  if (ad.mostPurchases && recent > ad.mostPurchases)
    throw new Refused('2036', { zh: '您近30日购买次数过多', en: 'You have bought too often in the last 30 days' })
}
