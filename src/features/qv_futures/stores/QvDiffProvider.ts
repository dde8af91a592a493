import { compareShallow } from 'mobx'
import { observed } from 'platform/PageState'
import { defaultQVCacheManager as cache } from 'qv_cache_manager/QVCacheManager'
import { Loaded } from 'qv_common/utils/Loaded'
import { soon } from 'qv_network/QVNetwork'
import { marketNameOf } from 'qv_trade_base/model/marketCoins'
import { DiffMarketRemoteService, type DiffSymbolInfo } from '../calls/DiffMarketRemoteService'
import type { LiveContractPage } from './LiveContractPage'
import { Loading } from './Loading'

let instance: QvDiffProvider | undefined

/** What all pages of the second contract share. */
export class QvDiffProvider {
  static get shareInstance(): QvDiffProvider {
    instance ??= observed(new QvDiffProvider())
    return instance
  }

  /** Its markets, such as BTC_USDT, and the same by their kinds. */
  symbols: readonly string[] = []
  readonly symbolTypes = new Loaded(DiffMarketRemoteService.symbolsType)
  /** What the exchange has said of its markets, by their symbols. */
  known: Readonly<Partial<Record<string, Omit<DiffSymbolInfo, 'markPrice'>>>> = {}

  /** The side that the order form begins with. */
  tradeType: 'buy' | 'sell' = 'buy'
  livePage?: LiveContractPage = undefined
  /** The market with which the page shall open. It is not yet known whether there is one. */
  startMarket?: string = undefined

  setup(): Promise<void> {
    return new Loading().run(async () => {
      const [symbols, hasTypes] = await Promise.all([DiffMarketRemoteService.symbols(), this.requestSymbolTypes()])
      if (symbols) this.symbols = symbols
      return !!symbols?.length && hasTypes
    })
  }

  /** The exchange names the kinds in the language that is spoken at the time. */
  readonly requestSymbolTypes = async (): Promise<boolean> => {
    const hasCome = await this.symbolTypes.load()
    return hasCome && !!this.symbolTypes.value?.length
  }

  async askInfo(symbol: string): Promise<DiffSymbolInfo | undefined> {
    // A late price is worth nothing, but without its digits no market can be traded.
    const info = await DiffMarketRemoteService.symbolInfo(symbol, this.known[symbol] && soon)
    if (!info) return
    const { markPrice: _, ...known } = info
    // The same object stays, so that nothing is drawn anew.
    if (!compareShallow(known, this.known[symbol])) this.known = { ...this.known, [symbol]: known }
    return info
  }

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
