import { reaction } from 'mobx'
import type { End } from 'platform/PageState'
import { wait } from 'platform/timer'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { BasePageState } from 'qv_common/navigator/BasePageState'
import { TabController } from 'qv_common/widgets/TabController'
import type { QvFutures } from 'qv_futures/QvFutures'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import type { QVTransPairsModel } from 'qv_trade_base/model/QVTransPairsModel'
import { OrderTaps } from 'qv_trade_base/utils/OrderTaps'
import { type PageCategory, type QVEntrustType, tradingTab } from '../../model/constant'
import { QVTransactionProvider } from '../../stores/QVTransactionProvider'
import { changeCategory, changeMarket, changeTradeType, changeUser, resetPageStyle, updateTransPairs } from './changes'
import { checkNetwork } from './checkNetwork'
import { followMarket } from './followMarket'
import { followLimit } from './input'
import { QVTransactionMarket } from './QVTransactionMarket'
import { followAccount } from './reload'
import { segmentOnChange } from './taps'

/** The trading tab. The modules beside this one work on it. */
export class QVTransactionPageState extends BasePageState {
  readonly routeName = 'TransactionPage'
  readonly categoryTabs: TabController
  readonly taps = new OrderTaps()
  pageCategory: PageCategory
  /** The futures have been looked at. Their page is one of its own. */
  hasFutures: boolean
  leverType = QVTransactionProvider.shareInstance.leverType
  /** The kind of the order being written, and of those listed. */
  entrustType: QVEntrustType = 'limit'
  entrustListType: QVEntrustType = 'limit'
  market: QVTransactionMarket
  /** The market last asked for: looking it up takes a moment, and only the last one counts. */
  wanted?: object = undefined

  constructor(pair: QVTransPairsModel) {
    super()
    const { pageCategory, tradeType } = QVTransactionProvider.shareInstance
    this.pageCategory = this.categories.includes(pageCategory) ? pageCategory : 'spot'
    this.hasFutures = this.pageCategory === 'futures'
    this.categoryTabs = new TabController(this.categories.indexOf(this.pageCategory))
    this.market = new QVTransactionMarket(pair, { category: this.transCategory, isBuy: tradeType !== 'sell' })
  }

  /** Margin trading is shown wherever this list holds "lever". */
  get categories(): readonly PageCategory[] {
    return tradingTab.shown
  }

  /** The exchange can't be reached: what is shown grows old. */
  get isOffline(): boolean {
    return this.market.book.isLost
  }

  /** The account that the page trades with. */
  get transCategory(): TransactionCategory {
    if (this.pageCategory !== 'lever') return 'spot'
    return this.leverType === 'cross' ? 'crossLever' : 'lever'
  }

  /** How many orders of the chosen kind there are; nothing while that is not known. */
  get entrustCount(): number | undefined {
    const { limitEntrustCount, planEntrustCount } = this.market.account
    return this.entrustListType === 'limit' ? limitEntrustCount : planEntrustCount
  }
  /** The page lists only the latest ones. */
  get hasMoreOrders(): boolean {
    const { limitEntrustList, planEntrustList } = this.market.account
    const { length = 0 } = (this.entrustListType === 'limit' ? limitEntrustList : planEntrustList) ?? []
    return length < (this.entrustCount ?? 0)
  }

  /** Like `whileVisible`, but not while the futures are shown in place of this page's own content. */
  whileTrading<T extends unknown[]>(about: () => [...T], start: (...about: NoInfer<T>) => End | undefined): void {
    this.whileVisible(
      () => [this.pageCategory === 'futures', ...about()],
      (isFutures, ...now) => (isFutures ? undefined : start(...(now as unknown as T))),
    )
  }

  override initState(): void {
    void this.untilFullyVisible().then(async () => {
      checkNetwork()
      // The code of the segment beside this one is there when that is chosen.
      await wait(1000)
      await QVModuleService.use<QvFutures>('qv_futures')
        ?.renderFuturesModule()
        .catch(() => {})
    })
    followMarket(this)
    followAccount(this)
    followLimit(this)
    const chosen = () => this.categoryTabs.index
    // Only when the controller has settled, since it may be sent back.
    this.own(reaction(chosen, () => segmentOnChange(this), { scheduler: queueMicrotask }))
    this.whileVisible(
      () => [],
      () => () => resetPageStyle(this),
    )

    const user = () => QVUserInfoManager.sharedInstance.userId
    this.own(reaction(user, (_, before) => changeUser(this, before)))
    const update = () => void updateTransPairs(this)
    QVModuleService.addObserverHandle('MarketListFetchComplete', update, 'qv_transaction')
    this.own(() => QVModuleService.removeObserverHandle('MarketListFetchComplete', update, 'qv_transaction'))

    const provider = QVTransactionProvider.shareInstance
    provider.transactionPage = {
      changeMarket: (currency, exchange, options) => void changeMarket(this, currency, exchange, options),
      changeTradeType: (isBuy) => changeTradeType(this, isBuy),
      changeCategory: (category) => changeCategory(this, category),
    }
    this.own(() => {
      provider.transactionPage = undefined
    })
  }
}
