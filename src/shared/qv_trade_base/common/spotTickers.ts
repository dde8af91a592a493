import { recordsOf } from 'platform/read'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { General } from 'qv_common/network/General'
import { spotSymbol } from 'qv_common/utils/spotSymbol'
import { soon } from 'qv_network/QVNetwork'
import { QVTickerDataModel } from '../model/QVTickerDataModel'
import { QVTickerDataModelEx } from '../utils/database_api'

const tickerList = recordsOf(QVTickerDataModel.fromJson)

const keep = (tickers: readonly QVTickerDataModel[]) =>
  void QVTickerDataModelEx.update(tickers).catch((error) => console.warn(`Prices could not be stored. ${error}`))

let newest: readonly (QVTickerDataModel & { time: number })[] = []

/** The prices of one market, or of several by names such as BTC_USDT or tnxbtcusdt. What fails gives nothing. */
export async function requestTickerData(wanted: {
  currency?: string
  exchange?: string
  symbols?: readonly string[]
}): Promise<QVTickerDataModel[] | undefined> {
  const { currency, exchange, symbols = [] } = wanted
  const isPair = currency !== undefined && exchange !== undefined
  const market = isPair ? spotSymbol(currency, exchange) : symbols.join(',').toLowerCase()
  if (!market) return
  const tickers = await General.ask('ticker', 'getTickers', { market }, tickerList, soon)
  if (tickers?.length) {
    keep(tickers)
    newest = tickers.map((ticker) => ({ ...ticker, time: Date.now() }))
  }
  return tickers
}

/** The home tab begins with the prices asked for last. They are long, so nobody writes them at each refresh. */
export function storeNewestTickers(): void {
  if (newest.length) defaultQVCacheManager.saveData('mainCurrencyMarketdataKey', JSON.stringify(newest))
  newest = []
}

/** The prices of all markets in which the area's coin pays. */
export async function requestTickers(area: string): Promise<QVTickerDataModel[] | undefined> {
  const reply = await General.ask('ticker', 'getTickersByArea', { area }, tickerList, soon)
  const tickers = reply?.map((ticker) => ({ ...ticker, exchangeType: area }))
  if (tickers?.length) keep(tickers)
  return tickers
}
