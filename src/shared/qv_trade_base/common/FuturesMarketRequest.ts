import type { Read } from 'platform/read'
import { FuturesGeneral } from 'qv_common/network/FuturesGeneral'
import { FuturesNetworkTool } from 'qv_common/network/FuturesNetworkTool'
import { soon } from 'qv_network/QVNetwork'
import { FuturesDepthModel } from '../model/FuturesDepthModel'
import { FuturesTickerModel } from '../model/FuturesTickerModel'
import { FuturesTickerModelEx } from '../utils/futures_database_api'

const { futuresPublicHostDomain } = FuturesNetworkTool
const tickers: Read<FuturesTickerModel[]> = (data) =>
  Object.entries(data ?? {}).map(([symbol, figures]) => FuturesTickerModel.fromJson(symbol, figures))

export const FuturesMarketRequest = {
  /** The order book of a market, merged by the step `scale`; nothing when it does not arrive. */
  depth: (area: string, scale: string, symbol: string, { size }: { size?: number } = {}) =>
    FuturesGeneral.ask(
      futuresPublicHostDomain(area),
      'depth',
      FuturesDepthModel.fromJson,
      { symbol, size, scale },
      soon,
    ),

  /** The prices of all markets of an area such as "usdt", or of one; nothing when they don't arrive. */
  async getAllTickers(area: string, symbol?: string): Promise<FuturesTickerModel[] | undefined> {
    const found = await FuturesGeneral.ask(futuresPublicHostDomain(area), 'ticker', tickers, { symbol }, soon)
    // The device keeps none of a competition, which has no area.
    if (area && found?.length)
      void FuturesTickerModelEx.update(found).catch((error) => console.warn(`Prices could not be stored. ${error}`))
    return found
  },
}
