import { observed } from 'platform/PageState'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { DiffMarketRemoteService, type DiffSymbolKind } from './DiffMarketRemoteService'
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

  setup(): Promise<void> {
    return untilLoaded(async () => {
      const [symbols, types] = await Promise.all([
        DiffMarketRemoteService.symbols(),
        DiffMarketRemoteService.symbolsType(),
      ])
      if (symbols) this.symbols = symbols
      if (types) this.symbolTypes = types
      return !!symbols?.length && !!types?.length
    })
  }

  /** The fraction digits of the market that was looked at last: of prices, and of amounts. */
  getExchangeDecimal = (): number => defaultQVCacheManager.getForeverData('DiffExchangeDecimal', 2)
  getCurrencyDecimal = (): number => defaultQVCacheManager.getForeverData('DiffCurrencyDecimal', 2)
  saveExchangeDecimal = (digits: number): void => defaultQVCacheManager.saveForeverData('DiffExchangeDecimal', digits)
  saveCurrencyDecimal = (digits: number): void => defaultQVCacheManager.saveForeverData('DiffCurrencyDecimal', digits)
}
