import type { ContractAnswer } from 'qv_common/network/FuturesGeneral'
import type { Feed } from 'qv_common/websocket/Live'
import type { KLineSource } from 'qv_trade_base/kline/KLineSource'
import type { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import type { QVDepthModel } from 'qv_trade_base/model/QVDepthModel'
import type { AreaType } from '../../model/areas'
import type {
  CloseType,
  Digits,
  EntrustOrderType,
  FuturesEntrustType,
  FuturesMarginMode,
  FuturesPositionMode,
  FuturesSide,
  MarketPriceType,
} from '../../model/constant'
import type { LiveContractPage } from '../../stores/LiveContractPage'
import type { Funding } from './FundingRateWidget'
import type { Moded, QVFuturesAccount, QVFuturesMarket } from './QVFuturesMarket'
import type { OrderButton, QVFuturesPageState } from './QVFuturesPageState'

/** An order as the form had it when it was confirmed. The page may show something else by now. */
interface WrittenOrder {
  market: QVFuturesMarket
  entrustType: FuturesEntrustType
  marketPriceType: MarketPriceType
  side: FuturesSide
  amount: string
  price: string
  triggerPrice: string
}

interface ClosingOrder {
  type: CloseType
  price: string
  amount: string
}

/** What may be added to a position's margin and taken out; "--" while it is not known. */
export interface MarginLimits {
  liquidatePrice: string
  maxAdd: string
  maxSub: string
}

/**
 * What the two contract back ends do apart. The page, its form, its lists and sheets are the same for both. A market
 * knows its family and its area: what is about a market goes there, whatever is looked at meanwhile.
 */
export interface ContractFamily {
  readonly routeName: 'FuturesPage' | 'DiffPage'
  readonly provider: { tradeType: 'buy' | 'sell'; livePage?: LiveContractPage }
  readonly entrustTypes: readonly FuturesEntrustType[]
  readonly filters: readonly EntrustOrderType[]
  /** The perpetual futures: they alone have position modes, an agreement, sockets and pages of their own on the site. */
  readonly isPerpetual: boolean
  /** The code of an answer that is no refusal. */
  readonly successCode: string

  /**
   * Without a symbol the market that the area was left with, or else its first. Nothing for one that is not offered.
   */
  open(symbol?: string, area?: AreaType): Promise<QVFuturesMarket | undefined>
  /** Ends with the symbol of the market that the user picks. */
  chooseMarket(page: QVFuturesPageState): Promise<string | undefined>
  caption(market: QVFuturesMarket): string
  /** What the order form may write. */
  formDigits(market: QVFuturesMarket): Digits | undefined
  /** The order book merged by a step, as the trading page shows it. */
  book(source: KLineSource, step: string): Feed<QVDepthModel>
  /** What market orders are reckoned with. */
  lastPrice(market: QVFuturesMarket): string
  spotPrice(market: QVFuturesMarket): Feed<string>
  funding(market: QVFuturesMarket): Promise<Funding | undefined>

  /** How the user traded in the market when he was last here. */
  remembered(market: QVFuturesMarket): {
    leverage: number
    marginMode: FuturesMarginMode
    positionMode: FuturesPositionMode
  }
  /** Keeps what the user has in the market current while the page is in view. */
  followAccount(page: QVFuturesPageState): void
  reload(market: QVFuturesMarket): Promise<void>
  /** Leverage and modes alone. Tells whether they came. */
  reloadSettings(market: QVFuturesMarket, account: QVFuturesAccount): Promise<boolean>
  maxLeverage(market: QVFuturesMarket): Promise<number>
  setLeverage(market: QVFuturesMarket, leverage: string): Promise<boolean>
  setMarginMode(market: QVFuturesMarket, mode: FuturesMarginMode): Promise<boolean>

  /** The most that a button can trade, in the base coin; nothing while that can't be said. */
  tradable(page: QVFuturesPageState, button: OrderButton): string | undefined
  /** What the order being written takes. */
  margin(page: QVFuturesPageState, button: OrderButton): string
  place(order: WrittenOrder): ContractAnswer
  cancel(market: QVFuturesMarket, order: Moded<{ id: string; marketId: string }>, isPlan: boolean): Promise<boolean>
  /**
   * What the filter shows, and nothing else: a stop order that is hidden protects a position. All calls go out at once:
   * one that waited for the answer to another might be another user's.
   */
  cancelAll(market: QVFuturesMarket, filter: EntrustOrderType): Promise<unknown>
  /** The market's: at any price, at the best one, or within the best five. The second contract's: by their margin mode. */
  closeAll(market: QVFuturesMarket, which: string): Promise<Awaited<ContractAnswer>[]>

  /** How a position can be closed, and how the sheet begins. */
  readonly closeTypes: readonly CloseType[]
  readonly closeType: CloseType
  close(market: QVFuturesMarket, position: FuturesPositions, order: ClosingOrder): ContractAnswer
  /** The digits of a position's market, which need not be the page's. */
  digits(market: QVFuturesMarket, symbol: string): Digits | undefined
  marginLimits(market: QVFuturesMarket, position: FuturesPositions): Promise<MarginLimits | undefined>
  /** Those that the page knows without asking. */
  knownLimits?(market: QVFuturesMarket, position: FuturesPositions): Partial<MarginLimits>
  adjustMargin(market: QVFuturesMarket, position: FuturesPositions, isAdd: boolean, amount: string): ContractAnswer
}
