import { hour } from '../world/Clock'
import { decimal } from '../world/Ledger'
import { buyerOf, type Otc, type OtcOrder, sellerOf, status } from '../world/Otc'
import { coinsFor, type OtcAd, type OtcMarket } from '../world/OtcMarket'
import { Refused } from '../world/Refused'
import type { User } from '../world/users'
import type { World } from '../world/World'

const second = 1000

/** What one unit of each fiat is worth in USDT, and the decimals of its amounts. */
const fiats: [code: string, worth: string, digits: number][] = [
  ['CNY', '0.125', 2],
  ['USD', '1', 2],
  ['HKD', '0.128', 2],
  ['VND', '0.00004', 0],
]

export const createOtcMarkets = (worth: (coin: string) => ReturnType<typeof decimal>): OtcMarket[] =>
  ['USDT', 'BTC', 'ETH', 'DQ'].flatMap((coin) =>
    fiats.map(([fiat, rate, moneyDigits]) => ({
      coin,
      fiat,
      name: `${coin}/${fiat}`,
      price: worth(coin).over(decimal(rate)),
      priceDigits: fiat === 'VND' ? 0 : coin === 'USDT' || coin === 'DQ' ? 3 : 2,
      digits: worth(coin).compare(decimal(100)) > 0 ? 6 : 4,
      moneyDigits,
      floats: coin === 'BTC' && fiat === 'CNY',
      isVisible: coin !== 'DQ' || fiat !== 'VND',
    })),
  )

/** The pay ways that take a fiat, the merchants' first choice in front. */
const taken: Record<string, number[]> = { CNY: [1, 2, 3], USD: [4, 16], HKD: [11, 4], VND: [21, 22] }

/** An account of a pay way, as people fill it in. */
const account = (user: User, type: number) => ({
  userId: user.userId,
  type,
  realName: user.identity.realName,
  swiftCode: '',
  // Services are paid by scanning a code.
  qrCode: [2, 3, 22].includes(type) ? `/pay/code/${user.nickName}.png` : '',
  address: '',
  bankName: '',
  account: type === 2 ? user.email : type === 3 ? `${user.nickName}_pay` : `62258801${user.userId}${1000 + type}`,
  ...(type === 1 && { bankName: '招商银行', address: '上海分行' }),
  ...(type === 4 && { bankName: 'First Example Bank', address: '1 Main Street, Springfield', swiftCode: 'EXMPUS33' }),
  ...(type === 16 && { account: 'Central station, noon' }),
  ...(type === 21 && { bankName: 'Vietcombank', address: 'Hà Nội' }),
})

interface Shop {
  user: User
  /** How far from the market's price they trade. */
  spread: string
  minMoney: number
  remark: string
  limits?: { authLevel: number; registerDays: number; protection: number }
}

/** Puts up offers on both sides of every market. */
function openShop({ otc }: World, { user, spread, minMoney, remark, limits }: Shop): void {
  for (const type of new Set(Object.values(taken).flat())) otc.addAccount(account(user, type))
  for (const market of otc.markets)
    for (const side of ['sell', 'buy'] as const) {
      const away = decimal(1)[side === 'sell' ? 'plus' : 'minus'](decimal(spread))
      const price = decimal(market.price.times(away).formatNum(market.priceDigits))
      const money = (value: number) => decimal(value).times(decimal(market.fiat === 'VND' ? 3000 : 1))
      const ad = {
        userId: user.userId,
        market,
        side,
        price,
        payWays: taken[market.fiat] ?? [],
        remark,
        minMoney: money(minMoney),
        maxMoney: money(minMoney * 500),
        amount: decimal(0),
        authLevel: 11,
        registerDays: 0,
        protection: 0,
        mostPurchases: 0,
        daysBetween: 0,
        ...limits,
      }
      otc.publish({ ...ad, amount: coinsFor(ad, ad.maxMoney) })
    }
}

/** Does it, unless the exchange refuses: then people let it be. */
function attempt(act: () => unknown): void {
  try {
    act()
  } catch (error) {
    if (!(error instanceof Refused)) throw error
  }
}

/**
 * People who trade by themselves, each step some seconds after the other party's. They also take what others offer. As whom
 * somebody has signed in, that one leaves it to them.
 */
function answerOrders({ otc, clock, people: all }: World, people: readonly string[]): void {
  const begin = clock.now
  const isPlayed = (userId: string) => all.get(userId)?.devices.some(({ time }) => time >= begin)
  const isOne = (userId: string) => people.includes(userId) && !isPlayed(userId)
  const next = (order: OtcOrder): [wait: number, act: (order: OtcOrder) => void] | undefined => {
    if (order.status === status.offered && isOne(order.ad.userId)) return [4, otc.accept]
    if (order.status === status.unpaid && isOne(buyerOf(order))) return [8, otc.pay]
    if (order.status === status.paid && isOne(sellerOf(order))) return [8, (order) => otc.release(order)]
    // The exchange believes who asks for its decision, and brings proof.
    const winner = order.appeal?.userId === buyerOf(order) ? 'buyer' : 'seller'
    if (order.status === status.appealed) return [120, (order) => otc.decide(order, winner)]
  }
  otc.listeners.add((order) => {
    const [wait = 0, act] = next(order) ?? []
    const { status, appeal } = order
    const stands = () => order.status === status && order.appeal === appeal && next(order)
    if (act) clock.at(clock.now + wait * second, () => stands() && attempt(() => act(order)))
  })
  otc.readers.add((ad) => {
    if (isOne(ad.userId)) return
    clock.at(clock.now + 10 * second, () => {
      const customer = people.find((userId) => userId !== ad.userId && isOne(userId))
      if (customer && ad.isOnSale) attempt(() => take(otc, ad, customer))
    })
  })
}

/** Orders on an offer, for the least money unless some is named. */
export function take(otc: Otc, ad: OtcAd, userId: string, money = `${ad.minMoney}`): OtcOrder {
  const account = otc.accounts.find((one) => one.userId === userId && ad.payWays.includes(one.type))
  return otc.place(userId, {
    adId: ad.id,
    price: `${ad.price}`,
    amount: money,
    isMoney: true,
    payWay: ad.payWays[0] ?? 1,
    toFutures: false,
    channel: 0,
    accountId: account?.id,
  })
}

/** Fills the market with offers, and gives a user a past there. */
export function openOtc(world: World, people: Record<string, User>): void {
  const { shop2, shop3, shop4, full, viet, busy1, busy3 } = people as Record<string, User>
  if (!shop2 || !shop3 || !shop4 || !full || !viet || !busy1 || !busy3) throw new Error('Someone is missing')
  openShop(world, { user: shop2, spread: '0.004', minMoney: 100, remark: '' })
  openShop(world, { user: shop3, spread: '0.006', minMoney: 500, remark: '付款请勿备注币种' })
  openShop(world, {
    user: shop4,
    spread: '0.009',
    minMoney: 1000,
    remark: '',
    limits: { authLevel: 2, registerDays: 30, protection: 24 },
  })
  for (const { userId, nickName, email } of [shop2, shop3, full])
    world.otc.contacts.set(userId, { email, telegram: `@${nickName}` })
  for (const type of [1, 2, 4]) world.otc.addAccount(account(full, type))
  for (const type of [21, 22]) world.otc.addAccount(account(viet, type))
  liveOtc(world, full.userId, [shop2.userId, shop3.userId])
  for (const [user, count] of [
    [busy1, 1],
    [busy3, 3],
  ] as const)
    for (let i = 0; i < count; i++)
      world.otc.accept(trade(world, user.userId, shop4.userId, 'sell', 'USDT/CNY', 1000 + 100 * i))
  // The unfinished orders of this one are sales: three unfinished purchases bar the next. Two are late already.
  const { otc, clock } = world
  const { now } = clock
  clock.set(now - 1_800_000)
  const [late, appealed] = [4, 5].map((times) =>
    trade(world, full.userId, shop4.userId, 'buy', 'ETH/CNY', 1000 * times),
  )
  for (const order of [late, appealed] as OtcOrder[]) {
    otc.accept(order)
    otc.pay(order)
  }
  clock.set(now)
  complain(world, appealed as OtcOrder, full.userId, shop4.userId)
  const sales = [1, 2, 3].map((times) => trade(world, full.userId, shop4.userId, 'buy', 'ETH/CNY', 1000 * times))
  for (const order of sales.slice(1)) otc.accept(order)
  for (const order of sales.slice(2)) otc.pay(order)
  // Shop 4 has stopped taking orders: those placed with it time out.
  answerOrders(world, [shop2.userId, shop3.userId])
}

/** Both sides have said something. */
function complain({ otc }: World, order: OtcOrder, userId: string, shop: string): void {
  otc.complain(order, 4, { userId, content: '没有收到付款', pictures: ['/pay/proof/receipt.png'] })
  otc.state(order, {
    userId: shop,
    content: '已于一小时前付款，请查看回单',
    pictures: ['/pay/proof/receipt.png', '/pay/proof/receipt.png'],
  })
}

function trade({ otc }: World, userId: string, shop: string, side: 'buy' | 'sell', market: string, money: number) {
  const ad = otc.ads.find((ad) => ad.userId === shop && ad.side === side && ad.market.name === market)
  if (!ad) throw new Error(`Nobody offers ${market}`)
  return take(otc, ad, userId, String(money))
}

/** Two weeks of orders that have come to every end. */
function liveOtc(world: World, userId: string, shops: string[]): void {
  const { otc, clock } = world
  const now = clock.now
  for (let ago = 44; ago >= 1; ago--) {
    clock.set(now - ago * 8 * hour)
    const shop = shops[ago % 2] as string
    const order = trade(
      world,
      userId,
      shop,
      ago % 3 ? 'sell' : 'buy',
      ago % 4 ? 'USDT/CNY' : 'BTC/CNY',
      1000 + 10 * ago,
    )
    if (ago % 11 === 0) {
      if (ago === 11) otc.timeOut(order)
      else otc.reject(order)
      continue
    }
    otc.accept(order)
    if (ago % 7 === 0 && ago % 3) {
      otc.cancel(order, userId)
      continue
    }
    otc.pay(order)
    otc.release(order)
  }
  clock.set(now)
}
