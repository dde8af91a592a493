import { observed } from 'platform/PageState'
import { defaultQVCacheManager as cache } from 'qv_cache_manager/QVCacheManager'
import { marketNameOf } from 'qv_trade_base/model/marketCoins'
import { DiffMarketRemoteService, type DiffSymbolKind } from './DiffMarketRemoteService'
import type { LiveContractPage } from './LiveContractPage'
import { untilLoaded } from './untilLoaded'

let instance: QvDiffProvider | undefined

/** What all pages of the second contract share. */
export class QvDiffProvider {
  static get shareInstance(): QvDiffProvider {
    instance ??= observed(new QvDiffProvider())
    return instance
  }

  /** Its markets, such as BTC_USDT, and the same by their kinds. */
  symbols: readonly string[] = []
  symbolTypes: readonly DiffSymbolKind[] = []

  /** The side that the order form begins with. */
  tradeType: 'buy' | 'sell' = 'buy'
  livePage?: LiveContractPage = undefined

  setup(): Promise<void> {
    return untilLoaded(async () => {
      const [symbols, hasTypes] = await Promise.all([DiffMarketRemoteService.symbols(), this.requestSymbolTypes()])
      if (symbols) this.symbols = symbols
      return !!symbols?.length && hasTypes
    })
  }

  /** The exchange names the kinds in the language that is spoken at the time. */
  readonly requestSymbolTypes = async (): Promise<boolean> => {
    const types = await DiffMarketRemoteService.symbolsType()
    if (types) this.symbolTypes = types
    return !!types?.length
  }

  /** The fraction digits of the market that was looked at last: of prices, and of amounts. */
  getExchangeDecimal = (): number => cache.getForeverData('DiffExchangeDecimal', 2)
  getCurrencyDecimal = (): number => cache.getForeverData('DiffCurrencyDecimal', 2)
  saveExchangeDecimal = (digits: number): void => cache.saveForeverData('DiffExchangeDecimal', digits)
  saveCurrencyDecimal = (digits: number): void => cache.saveForeverData('DiffCurrencyDecimal', digits)

  /** The market that the page was left with, such as ETH_USDT. */
  get defaultMarket(): string {
    const currency = cache.getForeverData('DiffDefaultCurrencyKey', 'ETH')
    return marketNameOf(currency, cache.getForeverData('DiffDefaultExchangeKey', 'USDT'))
  }
  saveDefaultMarket(currency: string, exchange: string): void {
    cache.saveForeverData('DiffDefaultCurrencyKey', currency)
    cache.saveForeverData('DiffDefaultExchangeKey', exchange)
  }

  getLeverage = (): number => cache.getForeverData('DiffLeverage', 20)
  saveLeverage = (leverage: number): void => cache.saveForeverData('DiffLeverage', leverage)
  /** The contracts keep theirs under another name and in other words. */
  getMarginMode = (symbol: string): string => cache.getForeverData(`DiffMarginMode${symbol}`, 'cross')
  saveMarginMode = (symbol: string, mode: string): void => cache.saveForeverData(`DiffMarginMode${symbol}`, mode)
}
