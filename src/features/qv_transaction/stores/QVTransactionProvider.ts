import { asText, listOf, or, record, text, whole } from 'platform/read'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { ofSession } from 'qv_common/model/ofSession'
import { General } from 'qv_common/network/General'
import { Newest } from 'qv_common/utils/Newest'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import { QVPlatformSetModel } from 'qv_trade_base/model/QVPlatformSetModel'
import { QVTransPairsModel } from 'qv_trade_base/model/QVTransPairsModel'
import { QVPlatformSetModelEx, QVTransPairsModelEx } from 'qv_trade_base/utils/database_api'
import type { LeverType, PageCategory, QVTradeType } from '../model/constant'

const second = 1000
const currencyKey = 'TransactionDefaultCurrencyKey'
const exchangeKey = 'TransactionDefaultExchangeKey'
const areasKey = 'QVTransAreaKey'

const pairList = record({
  version: or(whole, 0),
  transPairs: or(listOf(QVTransPairsModel.fromJson), []),
  transArea: or(listOf(asText), []),
})
const platformSets = record({
  version: or(text, undefined),
  platformSets: or(listOf(QVPlatformSetModel.fromJson), []),
})

export const LocalData = {
  /** The coins that pay for others, such as USDT: each has a list of markets. */
  getTransArea: (): string[] => defaultQVCacheManager.getForeverData(areasKey, '').split(',').filter(Boolean),
  saveTransArea: (names: readonly string[]): void => defaultQVCacheManager.saveForeverData(areasKey, names.join(',')),
}

/** What others can do to the trading page while it is there. */
export interface LiveTransactionPage {
  changeMarket(currency: string, exchange: string, options?: { type?: TransactionCategory }): void
  changeTradeType(isBuy: boolean): void
  changeCategory(category: PageCategory): void
}

let instance: QVTransactionProvider | undefined

/** Keeps the list of spot markets fresh, and what the trading page starts with. */
export class QVTransactionProvider {
  static get shareInstance(): QVTransactionProvider {
    instance ??= new QVTransactionProvider()
    return instance
  }

  /** The market that the trading page opens with: the last one shown, or one that another module asked for. */
  defaultCurrency = defaultQVCacheManager.getForeverData(currencyKey, 'QV')
  defaultExchange = defaultQVCacheManager.getForeverData(exchangeKey, 'DQ')
  /** Whether somebody has chosen that market. At the very first start nobody has. */
  hasDefault = defaultQVCacheManager.getForeverData(currencyKey, '') !== ''
  pageCategory: PageCategory = 'spot'
  leverType: LeverType = 'isolated'
  tradeType: QVTradeType = 'buy'
  /** The trading page enters itself here and leaves when it closes. */
  transactionPage?: LiveTransactionPage

  #pairListVersion = 0
  #platformSetVersion = '0'
  readonly #newest = new Newest()
  readonly #update = ofSession((): { running?: Promise<boolean> } => ({}))
  #timer?: ReturnType<typeof setTimeout>

  /** Fetches the markets now and every minute, and sooner again after a failure. */
  async setup(): Promise<void> {
    clearTimeout(this.#timer)
    const done = await this.updateMarketInfo()
    clearTimeout(this.#timer)
    this.#timer = setTimeout(() => void this.setup(), (done ? 60 : 10) * second)
  }

  /** What `find` reads in the list of markets. At the first start of all that may still be on its way. */
  async find<T>(find: () => Promise<T | undefined>): Promise<T | undefined> {
    return (await find()) ?? ((await this.updateMarketInfo()) ? find() : undefined)
  }

  /** Who asks while it runs for the same user gets the same answer. */
  updateMarketInfo(): Promise<boolean> {
    const update = this.#update()
    update.running ??= this.#updateMarketInfo().finally(() => {
      update.running = undefined
    })
    return update.running
  }

  /** Tells everyone how it went: the event "MarketListFetchComplete" of this module carries true or false. */
  async #updateMarketInfo(): Promise<boolean> {
    const done = await this.requestTransPair().catch((error) => {
      console.warn(`The markets are not known. ${error}`)
      return false
    })
    QVModuleService.dispatchObserverEvent(done, 'MarketListFetchComplete', 'qv_transaction')
    if (done) void this.requestPlatformSet().catch((error) => console.warn(`The names of the coins: ${error}`))
    return done
  }

  saveDefaultMarket(currency: string, exchange: string): void {
    defaultQVCacheManager.saveForeverData(currencyKey, currency)
    defaultQVCacheManager.saveForeverData(exchangeKey, exchange)
  }

  /** A newer version brings all markets, the known one those that have changed. Ends when they can be read. */
  async requestTransPair(): Promise<boolean> {
    const params = { version: String(this.#pairListVersion), canSearchHidden: '1' }
    const counts = this.#newest.ask()
    const reply = await General.ask('vip', 'getNewAllPairsV3', params, pairList)
    if (!reply) return false
    if (!counts()) return true
    const { version, transPairs, transArea } = reply
    const isNew = version > this.#pairListVersion
    if (isNew && transArea.length) LocalData.saveTransArea(transArea)
    // Those that are stored stay. Where there are none, the list is still wanted.
    if (!transPairs.length) return (await QVTransPairsModelEx.getAllTransPairs()).length > 0
    if (version < this.#pairListVersion) return true
    const writing = isNew
      ? QVTransPairsModelEx.deleteAndUpdate(transPairs)
      : QVTransPairsModelEx.updatePairs(transPairs)
    writing.catch((error) => console.warn(`The markets could not be stored. ${error}`))
    this.#pairListVersion = version
    return true
  }

  /** What the coins are called. */
  async requestPlatformSet(): Promise<boolean> {
    const reply = await General.ask('ticker', 'getPlatformSet', { version: this.#platformSetVersion }, platformSets)
    if (reply?.version && reply.platformSets.length) {
      await QVPlatformSetModelEx.deleteAndUpdate(reply.platformSets)
      this.#platformSetVersion = reply.version
    }
    return !!reply
  }
}
