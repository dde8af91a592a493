import type { Call, Method } from '../../call'
import { rowOf } from '../../shared/otcAds'
import { checkProofs } from '../../shared/passwords'
import { pageOf } from '../../shared/records'
import { decimal, isAbove } from '../../world/Ledger'
import type { NewOtcAd, OtcAd } from '../../world/OtcMarket'
import { Refused } from '../../world/Refused'

/** What an advertiser has put up. Without a user it is the caller's own. A name that is no market's means all of them. */
export const getPublishAdList: Method = (call) => {
  const { world, values, need } = call
  const userId = values.merchantUserId || call.user.userId
  const side = need('type', '1', '2') === '1' ? 'buy' : 'sell'
  const market = world.otc.markets.find(({ name, coin, fiat }) =>
    [name, `${coin}${fiat}`.toLowerCase()].includes(values.marketName ?? ''),
  )
  const ads = world.otc.ads
    .filter((ad) => ad.userId === userId && ad.side === side && (!market || ad.market === market))
    .map((ad) => rowOf(call, ad))
    .filter(({ status }) => String(status) === (values.status || '1'))
  return { publishAdList: pageOf(ads.toReversed(), values) }
}

const own = (call: Call): OtcAd => {
  const ad = call.world.otc.ads.find(({ id, userId }) => String(id) === call.need('id') && userId === call.user.userId)
  if (!ad) throw new Refused('1002', { zh: '没有该广告', en: 'There is no such offer' })
  return ad
}

export const offSalesAd: Method = (call) => {
  call.world.otc.takeOffSale(own(call))
  call.message = { zh: '下架成功', en: 'The offer is down' }
}

export const getMarketAvgPrice: Method = ({ world, need }) => {
  const market = world.otc.markets.find(({ name }) => name === need('marketName'))
  if (!market) throw new Refused('1002', 'There is no such market')
  return { avgPrice: market.price.formatNum(market.priceDigits) }
}

/** An advertisement as its form sends it. */
function read(call: Call): NewOtcAd {
  const { world, user, values, need } = call
  checkProofs(call, { code: true })
  if (user.merchantType < 2) throw new Refused('2031', { zh: '请申请成为商家', en: 'Become a merchant first' })
  const market = world.otc.markets.find(({ name }) => name === need('marketName'))
  if (!market) throw new Refused('1002', 'There is no such market')
  const { floatPer = '', minPrice, maxPrcie: maxPrice, remark = '' } = values
  const price = market.floats
    ? decimal(market.price.times(decimal(floatPer)).formatNum(market.priceDigits))
    : decimal(need('price'))
  const [amount, minMoney, maxMoney] = ['amount', 'minMoney', 'maxMoney'].map((name) => decimal(need(name)))
  if (!amount || !minMoney || !maxMoney) throw new Error('unreachable')
  // One order at least must fit in.
  const isEmpty = !isAbove(price) || !isAbove(amount) || isAbove(minMoney, amount.times(price))
  if (isEmpty || isAbove(minMoney, maxMoney))
    throw new Refused('2032', { zh: '请检查价格、数量和限额', en: 'Check the price, the amount and the limits' })
  const side = need('isBuy', '1', '2') === '1' ? 'buy' : 'sell'
  const ids = (values.accountIds ?? '').split(',')
  const accounts = world.otc.accounts.filter(({ id, userId }) => userId === user.userId && ids.includes(String(id)))
  if (side === 'sell' && !accounts.length) throw new Refused('2025', { zh: '请选择收款方式', en: 'Choose an account' })
  const payWays = side === 'sell' ? accounts.map(({ type }) => type) : need('payWay').split(',').map(Number)
  return {
    userId: user.userId,
    market,
    side,
    price,
    amount,
    minMoney,
    maxMoney,
    remark,
    payWays: [...new Set(payWays)],
    authLevel: Number(need('authLevel', '11', '2')),
    protection: 0,
    registerDays: Number(values.registerDays || 0),
    daysBetween: Number(values.merchantOrderLimit || 0),
    mostPurchases: Number(values.last30dBuyTradeTimesLimit || 0),
    ...(market.floats && { factor: floatPer, minPrice, maxPrice }),
  }
}

export const publishAd: Method = (call) => {
  call.world.otc.publish(read(call))
  call.message = { zh: '发布成功', en: 'Your offer is up' }
}

export const editAd: Method = (call) => {
  call.world.otc.edit(own(call), read(call))
  call.message = { zh: '修改成功', en: 'Your offer is up again' }
}
