import { observed } from 'platform/PageState'
import { defaultQVCacheManager as cache } from 'qv_cache_manager/QVCacheManager'
import { marketNameOf } from 'qv_trade_base/model/marketCoins'
import type { AreaType } from '../model/areas'
import type { LiveContractPage } from './LiveContractPage'
import { Loading } from './Loading'

const names = { U: 'FuturesU', DQ: 'FuturesDq', competition: 'FuturesCompetition' }
const leverages = { U: 'FuturesULeverage', DQ: 'FuturesDQLeverage', competition: 'FuturesCompetitionLeverage' }

let instance: QvFuturesProvider | undefined

/** What all contract pages share. */
export class QvFuturesProvider {
  static get shareInstance(): QvFuturesProvider {
    instance ??= observed(new QvFuturesProvider())
    return instance
  }

  /** The area that is looked at; the contract sockets follow it. */
  areaType: AreaType = 'U'
  /** That which the trading page begins with. A chart that was looked at changes nothing there. */
  startArea: AreaType = 'U'
  /** The market with which it shall open. It is not yet known whether there is one. */
  startMarket?: string = undefined
  /** The side that the order form begins with. */
  tradeType: 'buy' | 'sell' = 'buy'
  livePage?: LiveContractPage = undefined
  /** How many of the lists have come: what was read on the device before may be incomplete. */
  loadedTables = 0
  readonly loading = new Loading()

  /** Fetches the lists that all contract pages read on the device; what it has no rows of is tried again. */
  async setup(): Promise<void> {
    const { tables } = await import('../calls/FuturesConfigRemoteService')
    const missing = new Set(Object.values(tables))
    await this.loading.run(async () => {
      const fetch = async (load: (typeof tables)['markets']) => {
        let isThere = false
        const hasWorked = await load(() => {
          isThere = true
          this.loadedTables++
        })
        if (hasWorked && isThere) missing.delete(load)
      }
      await Promise.all([...missing].map(fetch))
      return missing.size === 0
    })
  }

  /** The market that an area was left with, such as ETH_USDT. */
  defaultMarket(area: AreaType): string {
    const currency = cache.getForeverData(`${names[area]}DefaultCurrencyKey`, 'ETH')
    const exchange = cache.getForeverData(`${names[area]}DefaultExchangeKey`, area === 'DQ' ? 'DQ' : 'USDT')
    return marketNameOf(currency, exchange)
  }
  saveDefaultMarket(area: AreaType, currency: string, exchange: string): void {
    cache.saveForeverData(`${names[area]}DefaultCurrencyKey`, currency)
    cache.saveForeverData(`${names[area]}DefaultExchangeKey`, exchange)
  }

  getLeverage = (area: AreaType): number => cache.getForeverData(leverages[area], 20)
  saveLeverage = (area: AreaType, leverage: number): void => cache.saveForeverData(leverages[area], leverage)
  /** Codes of the exchange. */
  getMarginMode = (symbol: string): string => cache.getForeverData(`marginMode${symbol}`, '1')
  saveMarginMode = (symbol: string, code: string): void => cache.saveForeverData(`marginMode${symbol}`, code)
  getPositionMode = (symbol: string): string => cache.getForeverData(`positionMode${symbol}`, '1')
  savePositionMode = (symbol: string, code: string): void => cache.saveForeverData(`positionMode${symbol}`, code)

  /** Once the user has found the way to take a profit with a limit, it stays. */
  getPositionStopData = (): boolean => cache.getForeverData('PositionStop', 0) !== 0
  savePositionStopData = (): void => cache.saveForeverData('PositionStop', 1)
}
