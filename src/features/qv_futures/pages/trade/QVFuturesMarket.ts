import { observed } from 'platform/PageState'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { Newest } from 'qv_common/utils/Newest'
import { type Feed, Live } from 'qv_common/websocket/Live'
import type { MarketPrice } from 'qv_trade_base/common/MarketPrices'
import type { KLineSource } from 'qv_trade_base/kline/KLineSource'
import type { FuturesAssetsModel } from 'qv_trade_base/model/FuturesAssetsModel'
import type { FuturesEntrustModel } from 'qv_trade_base/model/FuturesEntrustModel'
import type { FuturesMarginOpen } from 'qv_trade_base/model/FuturesMargin'
import type { FuturesMarketModel } from 'qv_trade_base/model/FuturesMarketModel'
import type { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import type { QVDepthModel } from 'qv_trade_base/model/QVDepthModel'
import { TradeOrder } from 'qv_trade_base/utils/TradeOrder'
import type { AlgosEntrustFuturesModel } from '../../model/AlgosEntrustFuturesModel'
import { type AreaType, areas } from '../../model/areas'
import type { Digits, FuturesMarginMode, FuturesPositionMode, FuturesSide } from '../../model/constant'
import type { FuturesFreeze, FuturesNominalValue } from '../../model/settings'
import type { ContractFamily } from './ContractFamily'
import { forgetAvailable, keptAvailable, lookOf, type MarketLook } from './marketLook'
import { PushedList } from './PushedList'

// What belongs to a market, to a merge step, to a user or to one order lives in an object made for it.

export class QVFuturesMarket {
  marginOpenList: readonly FuturesMarginOpen[] = []
  /** At which positions are valued. */
  readonly markPrice: Live<string>
  /** That of the coin itself. */
  readonly spotPrice: Live<string>
  book: QVFuturesBook
  account: QVFuturesAccount
  order = new QVFuturesOrder()
  /** How it was when the user last left it. */
  before?: MarketLook

  constructor(
    readonly family: ContractFamily,
    readonly source: KLineSource,
    /** The second contract's markets are not on the list of contracts: only their names are known. */
    public info: FuturesMarketModel,
    readonly areaType: AreaType = 'U',
  ) {
    this.markPrice = new Live(source.markPrice ?? { ask: async () => undefined })
    this.spotPrice = new Live(family.spotPrice(this))
    this.book = this.bookOf(source.marketDepth[0])
    this.account = new QVFuturesAccount(this)
    this.before = family.isPerpetual ? lookOf(source.symbol) : undefined
    observed(this)
  }

  /** BTC_USDT */
  get symbol(): string {
    return this.source.symbol
  }
  get currency(): string {
    return this.source.currency
  }
  get exchange(): string {
    return this.source.exchange
  }
  /** Those of the order form. Until they are known nothing is cut or filled in there, and no position is opened. */
  get digits(): Digits | undefined {
    return this.family.formDigits(this)
  }
  get priceDecimal(): number {
    return this.digits?.priceDecimal ?? 2
  }
  get amountDecimal(): number {
    return this.digits?.amountDecimal ?? 8
  }
  get area() {
    return areas[this.areaType]
  }
  get price(): MarketPrice {
    return this.source.prices.of(this.symbol)
  }
  /** What the base coin costs now, and the mark price; "--" until they are known. */
  get currentPrice(): string {
    return this.family.lastPrice(this)
  }
  get tagPrice(): string {
    return this.markPrice.value ?? '--'
  }

  /** The order book merged by a step. An empty one leaves it unmerged. */
  bookOf(step = ''): QVFuturesBook {
    return new QVFuturesBook(this.family.book(this.source, step), step)
  }

  /** After the user has changed something here, or may have. */
  renew(): Promise<void> {
    this.account.change()
    return this.family.reload(this)
  }
}

export class QVFuturesBook extends Live<QVDepthModel> {
  constructor(
    feed: Feed<QVDepthModel>,
    readonly selectedDepth: string,
  ) {
    super(feed)
  }
}

/** The second contract keeps orders of either margin mode apart, and needs to be told which one is meant. */
export type Moded<T> = T & { mode?: FuturesMarginMode }
const idOf = ({ id }: { id: string }) => id

/** What is free of a coin, for isolated and for cross margin. */
type Asset = Pick<FuturesAssetsModel, 'currencyName' | 'crossWalletBalance' | 'availableBalance'>

/** What the signed-in user has in the market, and how he trades there. */
export class QVFuturesAccount {
  leverage: number
  marginMode: FuturesMarginMode
  positionMode: FuturesPositionMode
  marginCoins: readonly string[]
  /** Whose account it is: each user has one in each area. */
  readonly owner: string
  /** What was free when the user last left. It is only there to be looked at. */
  before: { currencyAvailable: string; exchangeAvailable: string }
  /** The exchange has said how the user trades: until then the last visit tells, and no order may go out. */
  isSet = false
  readonly assets = new PushedList<Asset>(({ currencyName }) => currencyName.toUpperCase())
  readonly orders = new PushedList<Moded<FuturesEntrustModel>>(idOf)
  readonly positions = new PushedList<FuturesPositions>(idOf)
  /** Orders that wait for a price: to open a position, and to end one. */
  readonly plans = new PushedList<Moded<AlgosEntrustFuturesModel>>(idOf)
  readonly stops = new PushedList<AlgosEntrustFuturesModel>(idOf)
  readonly settings = new Newest()
  readonly limits = new Newest()
  nominalValue?: FuturesNominalValue = undefined
  freeze?: FuturesFreeze = undefined
  /** One of them did not come. What stands here stays. */
  failed = false

  constructor(private readonly market: QVFuturesMarket) {
    const { leverage, marginMode, positionMode } = market.family.remembered(market)
    this.leverage = leverage
    this.marginMode = marginMode
    this.positionMode = positionMode
    this.marginCoins = [market.exchange]
    this.owner = [QVUserInfoManager.sharedInstance.userId, market.family.routeName, market.area.path].join('/')
    const free = (coin: string) => keptAvailable(coin, this.owner)
    this.before = { currencyAvailable: free(market.currency), exchangeAvailable: free(market.exchange) }
    observed(this)
  }

  get isOneWay(): boolean {
    return this.positionMode === 'oneway'
  }
  /** What an order means besides what is written in it. */
  get terms(): string {
    return [this.leverage, this.marginMode, this.positionMode].join()
  }
  /** What is free of the market's two coins; "--" until it is known. */
  get currencyAvailable(): string {
    return this.freeOf(this.market.currency)
  }
  get exchangeAvailable(): string {
    return this.freeOf(this.market.exchange)
  }

  /** Nothing of it is from before an unknown outcome. */
  get isKnown(): boolean {
    return !!this.assets.rows && [this.orders, this.positions, this.plans, this.stops].every(({ isOld }) => !isOld)
  }

  /** What was asked for before an order or a payment no longer counts. How the user trades stays the same with it. */
  change(): void {
    for (const one of [this.assets, this.orders, this.positions, this.plans, this.stops, this.limits]) one.change()
  }

  /** Nobody knows what has become of an order. What stood here before would invite a second one. */
  forget(): void {
    this.change()
    for (const list of [this.orders, this.positions, this.plans, this.stops]) list.forget()
    this.assets.rows = undefined
    this.nominalValue = undefined
    this.before = { currencyAvailable: '--', exchangeAvailable: '--' }
    forgetAvailable()
  }

  private freeOf(coin: string): string {
    const { rows } = this.assets
    if (!rows) return '--'
    const asset = rows.find(({ currencyName }) => currencyName.toUpperCase() === coin)
    return (this.marginMode === 'isolated' ? asset?.crossWalletBalance : asset?.availableBalance) ?? '0'
  }
}

/** The order being written. */
export class QVFuturesOrder extends TradeOrder {
  /** What it takes, where the exchange is asked for that. */
  keepCash = ''
  /** The order, as it was written, that this is about. */
  keepCashOf = ''
  /** The order has been checked; the next tap on this side places it. */
  armed?: FuturesSide = undefined

  constructor() {
    super()
    observed(this)
  }

  clear(): void {
    for (const field of [this.triggerInputController, this.priceInputController, this.amountInputController])
      field.text = ''
    this.sliderValue = 0
    this.armed = undefined
  }
}
