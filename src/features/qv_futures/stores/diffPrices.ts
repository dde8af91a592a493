import { StringUtil } from 'qv_common/utils/StringUtil'
import { MarketPrices, type PriceNews } from 'qv_trade_base/common/MarketPrices'
import { DiffMarketRemoteService as service } from '../calls/DiffMarketRemoteService'
import { QvDiffProvider } from './QvDiffProvider'

/** What a market costs is its mark price: positions are opened and closed near it. */
async function ask(symbol: string): Promise<PriceNews | undefined> {
  const [figures, info] = await Promise.all([service.exchanges(symbol), QvDiffProvider.shareInstance.askInfo(symbol)])
  if (!figures || !info) return
  const { high, low, vol, riseRate, lastRmb } = figures
  const last = info.markPrice
  const turnover = StringUtil.withDecimal(StringUtil.multiplyDecStr(last, vol), 2)
  return { symbol, last, lastRmb, lastDollar: last, high, low, vol, riseRate, turnover }
}

async function askSymbols(symbols: readonly string[]): Promise<readonly PriceNews[] | undefined> {
  const news = (await Promise.all(symbols.map(ask))).flatMap((one) => one ?? [])
  return news.length === symbols.length ? news : undefined
}

let prices: MarketPrices | undefined

/** The live prices of the second contract, by symbols such as BTC_USDT. It has no areas. */
export const diffPrices = (): MarketPrices =>
  (prices ??= new MarketPrices({ askSymbols, askArea: async () => undefined }))
