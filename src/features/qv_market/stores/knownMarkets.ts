import { compareStructural, runInAction } from 'mobx'
import { type End, observed } from 'platform/PageState'
import { untilDone } from 'platform/timer'
import type { MarketTradeType } from 'qv_common/utils/MarketTradeType'
import { spotSymbol } from 'qv_common/utils/spotSymbol'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { FuturesMarketModel } from 'qv_trade_base/model/FuturesMarketModel'
import { marketNameOf } from 'qv_trade_base/model/marketCoins'
import { coinsOf } from 'qv_trade_base/model/QVMarketOptionalModel'
import { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import type { QVPlatformSetModel } from 'qv_trade_base/model/QVPlatformSetModel'
import { QVTransPairsModel } from 'qv_trade_base/model/QVTransPairsModel'
import { QVPlatformSetModelEx, QVTransPairsModelEx } from 'qv_trade_base/utils/database_api'
import { FuturesMarketModelEx } from 'qv_trade_base/utils/futures_database_api'
import type { QVTransaction } from 'qv_transaction/QVTransaction'

export type Rows = readonly QVMarketPriceModel[]

function spotRow(currencyName: string, exchangeName: string, pair?: QVTransPairsModel): QVMarketPriceModel {
  return QVMarketPriceModel.of({
    symbol: spotSymbol(currencyName, exchangeName),
    currencyName,
    exchangeName,
    leverMultiple: pair && QVTransPairsModel.isLever(pair) ? String(Math.trunc(pair.leverMultiple)) : '',
    priceDecimal: pair ? String(pair.exchangeBixDian) : '',
    lever: pair?.lever,
    isVisible: !pair?.isHidden,
  })
}

function futuresRow(currencyName: string, exchangeName: string, market?: FuturesMarketModel): QVMarketPriceModel {
  return QVMarketPriceModel.of({
    symbol: marketNameOf(currencyName, exchangeName),
    currencyName,
    exchangeName,
    leverMultiple: '',
    priceDecimal: market ? String(market.priceDecimal) : '',
    marketTradeType: 'futures',
  })
}

/** All markets that the device keeps, as rows of lists. Their prices are read with `priceOf`. */
class KnownMarkets {
  /** The coins that pay in spot markets, in the order of their lists. */
  areaNames: readonly string[] = []
  contracts: readonly FuturesMarketModel[] = []
  private pairs: readonly QVTransPairsModel[] = []
  private coins: readonly QVPlatformSetModel[] = []

  constructor() {
    observed(this)
    QVModuleService.addObserverHandle('MarketListFetchComplete', () => void this.read(), 'qv_transaction')
  }

  /** Reads them, and at a first start again until they are there. */
  follow(): End {
    return untilDone(1000, async () => {
      await this.read()
      return this.areaNames.length > 0 && this.contracts.length > 0
    })
  }

  private async read(): Promise<void> {
    const [areaNames = [], pairs, contracts, coins] = await Promise.all([
      QVModuleService.use<QVTransaction>('qv_transaction')?.getAreaList(),
      QVTransPairsModelEx.getAllTransPairs(),
      FuturesMarketModelEx.getAllMarketPairs(),
      QVPlatformSetModelEx.getAllPlatformSet(),
    ])
    const open = contracts.filter((market) => !FuturesMarketModel.isDemo(market))
    const now = { areaNames, pairs, contracts: open, coins }
    runInAction(() => {
      // Lists that stay the same are not drawn again.
      for (const name of Object.keys(now) as (keyof typeof now)[])
        if (!compareStructural(now[name], this[name])) Object.assign(this, { [name]: now[name] })
    })
  }

  get spot(): Rows {
    const names = new Map(this.coins.map((coin) => [coin.currencyType, coin]))
    return this.pairs.map((pair) => {
      const [currency, exchange] = [pair.currencyType.toUpperCase(), pair.exchangeType.toUpperCase()]
      const { currencyCName = '', currencyEName = '' } = names.get(currency) ?? {}
      return { ...spotRow(currency, exchange, pair), currencyCName, currencyEName }
    })
  }

  get futures(): Rows {
    return this.contracts.map((market) =>
      futuresRow(market.sellerCurrencyName.toUpperCase(), market.buyerCurrencyName.toUpperCase(), market),
    )
  }

  private get byName(): Record<MarketTradeType, ReadonlyMap<string, QVMarketPriceModel>> {
    const named = (rows: Rows) => new Map(rows.map((row) => [marketNameOf(row.currencyName, row.exchangeName), row]))
    return { spot: named(this.spot), futures: named(this.futures) }
  }

  /** The rows of markets such as BTC_USDT, in their order. One that is no longer offered keeps its place. */
  named(names: readonly string[], type: MarketTradeType): Rows {
    return names
      .map(coinsOf)
      .filter(([currency]) => currency)
      .map(
        (coins) => this.byName[type].get(marketNameOf(...coins)) ?? (type === 'spot' ? spotRow : futuresRow)(...coins),
      )
  }
}

let instance: KnownMarkets | undefined
export const knownMarkets = () => (instance ??= new KnownMarkets())
