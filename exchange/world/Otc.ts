import type { Decimal } from 'qv_common/utils/NumUtil'
import type { Clock } from './Clock'
import { onlySpot } from './Deposits'
import { type Account, decimal, isAbove, type Ledger, negative, zero } from './Ledger'
import { coinsFor, mostMoney, type NewOtcAd, type OtcAd, type OtcMarket, type PayAccount } from './OtcMarket'
import { Refused } from './Refused'

export const status = {
  unpaid: 0,
  paid: 1,
  complete: 2,
  cancelled: 3,
  appealed: 4,
  offered: 5,
  rejected: 6,
  timedOut: 7,
} as const
export type Status = (typeof status)[keyof typeof status]
const { unpaid, paid, complete, cancelled, appealed, offered, rejected, timedOut } = status

/** What somebody says about an order, with pictures as proof. */
export interface Statement {
  id: number
  userId: string
  content: string
  /** Paths of uploaded files. */
  pictures: readonly string[]
  time: number
}

/** One side asks the exchange to decide. */
export interface Appeal {
  id: number
  userId: string
  /** 1 no answer, 2 fraud, 3 not confirmed, 4 not paid, 9 other. */
  type: number
  /** Where the order stood before. */
  from: Status
  statements: Statement[]
}

export interface OtcOrder {
  id: number
  ad: OtcAd
  /** Who took the advertisement. */
  userId: string
  /** Agreed on, whatever the advertiser asks later. */
  price: Decimal
  amount: Decimal
  money: Decimal
  status: Status
  /** The pay way, and where the money goes. */
  payWay: number
  account: PayAccount
  /** What is bought goes to the futures account. */
  toFutures: boolean
  channel: number
  time: number
  /** When it came to each status. */
  times: Partial<Record<Status, number>>
  cancelledBy?: string
  appeal?: Appeal
}

export interface NewOtcOrder extends Pick<OtcOrder, 'payWay' | 'toFutures' | 'channel'> {
  adId: number
  price: string
  amount: string
  /** The amount is money, not coins. */
  isMoney: boolean
  accountId?: number
}

const minute = 60_000
/** How long an order may stay in a status: after that it times out, may be complained about, or is only late. */
export const patience: Partial<Record<Status, number>> = {
  [offered]: 10 * minute,
  [unpaid]: 15 * minute,
  [paid]: 10 * minute,
}

export const sellerOf = ({ ad, userId }: OtcOrder): string => (ad.side === 'sell' ? ad.userId : userId)
export const buyerOf = ({ ad, userId }: OtcOrder): string => (ad.side === 'buy' ? ad.userId : userId)
/** Either of the two who trade. */
export const isParty = ({ ad, userId }: OtcOrder, id: string): boolean => [userId, ad.userId].includes(id)
export const isLive = ({ status }: OtcOrder): boolean => [offered, unpaid, paid, appealed].includes(status as never)

const gone = () =>
  new Refused('2020', { zh: '订单状态已变化，请刷新后再试', en: 'The order has moved on. Look again.' })

/** Trade between people: the coins wait here while the money goes its own way. */
export class Otc {
  readonly ads: OtcAd[] = []
  readonly orders: OtcOrder[] = []
  readonly accounts: PayAccount[] = []
  /** Who doesn't trade with whom. */
  blocks: { userId: string; blocked: string; time: number }[] = []
  /** Merchants who take no more orders for now. */
  readonly stopped = new Set<string>()
  /** How people can be reached outside the exchange, by channel. */
  readonly contacts = new Map<string, Record<string, string>>()
  /** What people have told about one another. */
  readonly reports: { userId: string; about: string; type: string; text: string; pictures: readonly string[] }[] = []
  #count = 0
  /** Hears of every order after each of its steps. */
  readonly listeners = new Set<(order: OtcOrder) => void>()
  /** Hears of every offer that is put up. */
  readonly readers = new Set<(ad: OtcAd) => void>()

  constructor(
    readonly markets: readonly OtcMarket[],
    private readonly ledger: Ledger,
    private readonly clock: Clock,
    private readonly contractAccountFor: (coin: string) => Account | undefined,
  ) {}

  /** A sell advertisement holds its coins from the start. */
  publish(ad: NewOtcAd): OtcAd {
    const own = { ...ad, id: 501 + this.ads.length, rest: ad.amount, time: this.clock.now, isOnSale: true }
    if (ad.side === 'sell') this.#freeze(ad.userId, ad.market.coin, ad.amount, `ad ${own.id}`)
    this.ads.push(own)
    for (const read of this.readers) read(own)
    return own
  }

  /** Nobody can order on it any more, and what it held is free again. */
  takeOffSale(ad: OtcAd): void {
    if (!ad.isOnSale) throw new Refused('2021', { zh: '该广告已下架', en: 'This offer is gone' })
    if (ad.side === 'sell') this.#freeze(ad.userId, ad.market.coin, negative(ad.rest), `ad ${ad.id}`)
    ad.isOnSale = false
  }

  /**
   * Puts an advertisement up again in another form. What is sold already counts towards its amount. Its orders may still be
   * under way, so market and side stay.
   */
  edit(ad: OtcAd, changes: NewOtcAd): void {
    if (changes.market !== ad.market || changes.side !== ad.side) throw new Refused('2032', 'That is another offer')
    if (ad.isOnSale) throw new Refused('2030', { zh: '请先下架该广告', en: 'Take the offer down first' })
    const rest = changes.amount.minus(ad.amount.minus(ad.rest))
    if (!isAbove(rest)) throw new Refused('2023', { zh: '数量须大于已成交数量', en: 'More than that is sold already' })
    if (ad.side === 'sell') this.#freeze(ad.userId, ad.market.coin, rest, `ad ${ad.id}`)
    Object.assign(ad, changes, { rest, isOnSale: true })
    for (const read of this.readers) read(ad)
  }

  addAccount(account: Omit<PayAccount, 'id' | 'time'>): PayAccount {
    const own = { ...account, id: 301 + this.#count++, time: this.clock.now }
    this.accounts.push(own)
    return own
  }

  /** A user's orders, the newest first: those placed, or those on the own advertisements. */
  of(userId: string, isMerchant: boolean): OtcOrder[] {
    return this.orders.filter((order) => (isMerchant ? order.ad.userId : order.userId) === userId).toReversed()
  }

  /** An order that the user has a part in. */
  find(userId: string, id: string): OtcOrder {
    const order = this.orders.find((one) => String(one.id) === id)
    if (order && isParty(order, userId)) return order
    throw new Refused('1002', { zh: '没有该订单', en: 'There is no such order' })
  }

  place(userId: string, { adId, price, amount, isMoney, accountId, ...rest }: NewOtcOrder): OtcOrder {
    const ad = this.ads.find(({ id }) => id === adId)
    if (ad?.userId === userId) throw new Refused('2021', { zh: '不能与自己交易', en: 'This is your own offer' })
    if (!ad?.isOnSale || this.stopped.has(ad.userId))
      throw new Refused('2021', { zh: '该广告已下架', en: 'This offer is gone' })
    if (decimal(price).compare(ad.price) !== 0)
      throw new Refused('2022', { zh: '价格已变动，请重新下单', en: 'The price has changed. Look at the offer again.' })
    const typed = decimal(amount)
    const coins = isMoney ? coinsFor(ad, typed) : typed
    const worth = (coins: Decimal) => decimal(coins.times(ad.price).formatNum(ad.market.moneyDigits))
    const money = isMoney ? typed : worth(typed)
    const least = isMoney ? ad.minMoney : worth(coinsFor(ad, ad.minMoney))
    if (isAbove(least, money) || isAbove(money, mostMoney(ad)) || !isAbove(coins) || isAbove(coins, ad.rest))
      throw new Refused('2023', { zh: '金额超出该广告的限额', en: 'The amount is outside the limits of this offer' })
    const toFutures = rest.toFutures && ad.side === 'sell'
    if (toFutures && !this.contractAccountFor(ad.market.coin)) throw onlySpot(ad.market.coin)
    const account = this.#payee(ad, userId, rest.payWay, accountId)
    const order: OtcOrder = {
      ...rest,
      toFutures,
      ad,
      userId,
      price: ad.price,
      money,
      amount: coins,
      account,
      payWay: account.type,
      id: 700_001 + this.orders.length,
      time: this.clock.now,
      status: offered,
      times: {},
    }
    if (ad.side === 'buy') this.#freeze(userId, ad.market.coin, coins, `otc ${order.id}`)
    ad.rest = ad.rest.minus(coins)
    this.orders.push(order)
    this.#move(order, offered)
    return order
  }

  /** The merchant takes the order. */
  accept = (order: OtcOrder): void => this.#step(order, [offered], unpaid)
  reject = (order: OtcOrder): void => this.#giveBack(order, [offered], rejected)
  timeOut = (order: OtcOrder): void => this.#giveBack(order, [offered], timedOut)
  /** The buyer says that the money is on its way. */
  pay = (order: OtcOrder): void => this.#step(order, [unpaid], paid)

  cancel(order: OtcOrder, userId: string): void {
    if (userId !== buyerOf(order)) throw new Refused('2024', 'Only the buyer can cancel')
    this.#giveBack(order, [unpaid, paid, appealed], cancelled)
    order.cancelledBy = userId
  }

  /** The seller has the money and lets go of the coins. */
  release(order: OtcOrder): void {
    const { ad, amount, id, toFutures } = order
    this.#step(order, [unpaid, paid, appealed], complete, () => {
      const about = { reference: `otc ${id}` }
      this.ledger.enter(sellerOf(order), 'spot', ad.market.coin, 'otc', { frozen: negative(amount) }, about)
      const account = (toFutures && this.contractAccountFor(ad.market.coin)) || 'spot'
      this.ledger.enter(buyerOf(order), account, ad.market.coin, 'otc', { available: amount }, about)
    })
  }

  /** Either side may ask for a decision once the other one is late. */
  complain(order: OtcOrder, type: number, statement: Omit<Statement, 'id' | 'time'>): void {
    const { status: from, times } = order
    if (this.clock.now < (times[from] ?? 0) + (patience[from] ?? 0))
      throw new Refused('2028', { zh: '还未到申诉时间', en: 'The other side still has time' })
    this.#step(order, [unpaid, paid], appealed, () => {
      order.appeal = { id: 900_001 + this.#count++, userId: statement.userId, type, from, statements: [] }
    })
    this.state(order, statement)
  }

  /** The exchange has looked at the proofs. */
  decide(order: OtcOrder, winner: 'buyer' | 'seller'): void {
    if (order.status !== appealed) throw gone()
    if (winner === 'buyer') this.release(order)
    else this.#giveBack(order, [appealed], cancelled)
  }

  state({ appeal, status }: OtcOrder, statement: Omit<Statement, 'id' | 'time'>): void {
    if (!appeal || status !== appealed) throw gone()
    appeal.statements.push({ ...statement, id: 950_001 + this.#count++, time: this.clock.now })
  }

  /** The order goes on where it stood, and its deadline is still the old one. */
  withdraw(order: OtcOrder, userId: string): void {
    const { appeal } = order
    if (appeal?.userId !== userId || order.status !== appealed) throw gone()
    order.status = appeal.from
    order.appeal = undefined
    for (const hear of this.listeners) hear(order)
  }

  #payee(ad: OtcAd, userId: string, payWay: number, accountId?: number): PayAccount {
    const account =
      ad.side === 'buy'
        ? this.accounts.find((one) => one.id === accountId && one.userId === userId)
        : this.accounts.find(({ type, userId: whose }) => whose === ad.userId && type === payWay)
    if (account && (ad.side === 'buy' || ad.payWays.includes(payWay))) return account
    throw new Refused('2025', { zh: '请选择有效的支付方式', en: 'Choose a payment method that this offer takes' })
  }

  #freeze(userId: string, coin: string, amount: Decimal, reference: string): void {
    this.ledger.enter(userId, 'spot', coin, 'otc', { available: negative(amount), frozen: amount }, { reference })
  }

  #giveBack(order: OtcOrder, from: Status[], to: Status): void {
    const { ad, amount, userId, id } = order
    this.#step(order, from, to, () => {
      ad.rest = ad.rest.plus(amount)
      if (ad.side === 'sell' && !ad.isOnSale) this.#freeze(ad.userId, ad.market.coin, negative(amount), `otc ${id}`)
      if (ad.side === 'buy') this.#freeze(userId, ad.market.coin, zero.minus(amount), `otc ${id}`)
    })
  }

  #step(order: OtcOrder, from: Status[], to: Status, act?: () => void): void {
    if (!from.includes(order.status)) throw gone()
    act?.()
    this.#move(order, to)
  }

  #move(order: OtcOrder, to: Status): void {
    order.status = to
    order.times[to] = this.clock.now
    if (to === offered)
      this.clock.at(this.clock.now + (patience[offered] ?? 0), () => {
        if (order.status === offered) this.timeOut(order)
      })
    for (const hear of this.listeners) hear(order)
  }
}
