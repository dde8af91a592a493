import { observed } from 'platform/PageState'
import { Newest } from 'qv_common/utils/Newest'
import { spotSymbol } from 'qv_common/utils/spotSymbol'
import { QVWSDepthGeneralChannel } from 'qv_common/websocket/channels'
import { Live } from 'qv_common/websocket/Live'
import { SpotWebSocketService } from 'qv_common/websocket/SpotWebSocketService'
import { TextController } from 'qv_common/widgets/TextController'
import type { MarketPrice } from 'qv_trade_base/common/MarketPrices'
import { spotPrices } from 'qv_trade_base/common/spotPrices'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import { QVDepthModel } from 'qv_trade_base/model/QVDepthModel'
import { QVTransPairsModel } from 'qv_trade_base/model/QVTransPairsModel'
import { TradeOrder } from 'qv_trade_base/utils/TradeOrder'
import { requestDepthData } from '../../calls/markets'
import type { QVEntrustLimitModel } from '../../model/QVEntrustLimitModel'
import type { QVEntrustPlanModel } from '../../model/QVEntrustPlanModel'
import { type LaunchPhase, launchPhase } from './launch'

// What belongs to a market, to a merge step, to a user's account or to one side's order lives in an object made for it.
// A change makes a new object: nothing has to be cleared, and an answer that comes late is written where nobody looks.

export class QVTransactionMarket {
  /** The coin's chat room; "-1" for none. */
  hotChatId = '-1'
  phase: LaunchPhase
  book: QVTransactionBook
  account: QVTransactionAccount
  order: QVTransactionOrder

  /** The pair is renewed with the list of markets. */
  constructor(
    public pair: QVTransPairsModel,
    { category, isBuy }: { category: TransactionCategory; isBuy: boolean },
  ) {
    this.phase = launchPhase(pair)
    this.book = this.bookOf(this.marketDepth[0])
    this.account = new QVTransactionAccount(category)
    this.order = new QVTransactionOrder(isBuy)
    observed(this)
  }

  get currency(): string {
    return this.pair.currencyType
  }
  get exchange(): string {
    return this.pair.exchangeType
  }
  get symbol(): string {
    return spotSymbol(this.currency, this.exchange)
  }
  get price(): MarketPrice {
    return spotPrices().of(this.symbol)
  }
  /** The one that every list and header shows; the book knows it, too, and may come first. */
  get lastPrice(): string {
    const { last } = this.price
    return last === '--' ? (this.book.value?.currentPrice ?? last) : last
  }
  /** Whether the pair is one of the list, and not what stands in while the list has not come. */
  get isListed(): boolean {
    return this.pair.symbol !== ''
  }
  /** The merge steps that the market offers. */
  get marketDepth(): string[] {
    return QVTransPairsModel.marketDepth(this.pair)
  }

  /** The order book merged by a step. An empty one leaves it unmerged. */
  bookOf(step = ''): QVTransactionBook {
    return new QVTransactionBook(this.currency, this.exchange, step)
  }
}

export class QVTransactionBook extends Live<QVDepthModel> {
  constructor(
    currency: string,
    exchange: string,
    readonly selectedDepth: string,
  ) {
    super({
      ask: () => requestDepthData(currency, selectedDepth, exchange),
      pushed: {
        socket: SpotWebSocketService,
        channel: () => QVWSDepthGeneralChannel(currency, selectedDepth, exchange),
        read: QVDepthModel.fromWSJson,
      },
    })
  }
}

/** What the signed-in user has in the market: in the spot account, or in a margin account of the pair. */
export class QVTransactionAccount {
  /** Free amounts of the market's two coins; "--" until they are known. */
  currencyAvailable = '--'
  exchangeAvailable = '--'
  /** How much of them a margin account can still borrow. */
  currencyCanLoanIn = '0'
  exchangeCanLoanIn = '0'
  /** An isolated account's money against its debt in percent, if it has one, and how endangered it is: "0" to "5". */
  repayLeverShow?: string = undefined
  isolatedStatus = ''
  /** Nothing until they have come: not known is not none. */
  limitEntrustList?: readonly QVEntrustLimitModel[] = undefined
  planEntrustList?: readonly QVEntrustPlanModel[] = undefined
  /** All open orders, also those beyond the lists. */
  limitEntrustCount?: number = undefined
  planEntrustCount?: number = undefined
  /** The last answers stand here. Otherwise they are asked for again. */
  isKnown = false
  /** One of them did not come. What stands here stays. */
  failed = false
  readonly orders = new Newest()
  readonly balance = new Newest()

  constructor(readonly category: TransactionCategory) {
    observed(this)
  }
}

/** The order being written. */
export class QVTransactionOrder extends TradeOrder {
  readonly totalPriceInputController = new TextController()
  /** The slider was moved before anyone knew of how much: the amount is written when that is known. */
  isSliderEarly = false
  /** The order has been checked; the next tap places it. */
  isCreateOrderOnConfirm = false

  constructor(readonly isBuy: boolean) {
    super()
    observed(this)
  }

  clearAmount(): void {
    this.amountInputController.text = ''
    this.totalPriceInputController.text = ''
    this.sliderValue = 0
    this.isSliderEarly = false
  }
}
