import { PageState } from 'platform/PageState'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { TextController } from 'qv_common/widgets/TextController'
import type { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import { askUntilAnswered } from '../../calls/askUntilAnswered'
import { getAppHotMarketCms } from '../../stores/areas'
import { knownMarkets, type Rows } from '../../stores/knownMarkets'
import { followPrices } from '../../stores/prices'

const recordKey = 'SEARCH_MARKET_RECORD'

export class QVSearchMarketPageState extends PageState {
  readonly input = new TextController()
  /** The coins of chosen results, the newest first. */
  history: readonly string[] = defaultQVCacheManager.getData(recordKey).split(',').filter(Boolean)
  private hotMarketList: readonly string[] | undefined

  /** Nothing until they are known. */
  get hot(): Rows | undefined {
    return this.hotMarketList && knownMarkets().named(this.hotMarketList, 'spot')
  }

  /** Spot markets, then contracts, by a part of a coin's name or by both names: "btcu", "BTC/USDT". */
  get results(): Rows {
    const keyword = this.input.text.toUpperCase().replace(/[\s/_-]/g, '')
    const { spot, futures } = knownMarkets()
    return [...spot, ...futures].filter(
      ({ currencyName, exchangeName }) =>
        currencyName.includes(keyword) ||
        exchangeName.includes(keyword) ||
        `${currencyName}${exchangeName}`.startsWith(keyword),
    )
  }

  override initState(): void {
    this.own(knownMarkets().follow())
    askUntilAnswered(this, {
      ask: getAppHotMarketCms,
      take: (names) => {
        this.hotMarketList = names
      },
    })
    followPrices(this, { rows: () => (this.input.text ? this.results : this.hot) })
  }

  addSearchRecord({ currencyName }: QVMarketPriceModel): void {
    this.keep([currencyName, ...this.history.filter((word) => word !== currencyName)])
  }

  keep(history: readonly string[]): void {
    this.history = history
    defaultQVCacheManager.saveData(recordKey, history.join())
  }
}
