import { FuturesGeneral } from 'qv_common/network/FuturesGeneral'
import { FuturesNetworkTool } from 'qv_common/network/FuturesNetworkTool'
import { FuturesDepthModel } from '../model/FuturesDepthModel'

export const FuturesMarketRequest = {
  /** The order book of a market, merged by the step `scale`; nothing when it does not arrive. */
  async depth(
    area: string,
    scale: string,
    symbol: string,
    { size }: { size?: number } = {},
  ): Promise<FuturesDepthModel | undefined> {
    const [baseUrl, path] = FuturesNetworkTool.futuresPublicHostDomain(area)
    const options = { params: { symbol, size, scale }, read: FuturesDepthModel.fromJson }
    return (await FuturesGeneral.doFuturesRequest(baseUrl, 'depth', path, options).catch(() => {}))?.data
  },
}
