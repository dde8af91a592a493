import { listOf, text } from 'platform/read'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { FuturesGeneral } from 'qv_common/network/FuturesGeneral'
import { FuturesNetworkTool } from 'qv_common/network/FuturesNetworkTool'
import { commonEventBus, MarketOptionalEvent } from 'qv_common/utils/EventBus'
import { QVMarketOptionalModel } from '../model/QVMarketOptionalModel'
import { keep, take } from './favouriteAnswers'

interface Area {
  /** "usdt" or "dq". */
  currencyType?: string
}

/** The user's favourite contract markets at the exchange. */
export const FuturesOptionalRequest = {
  /** Fetches and stores them; none when that fails, and then the stored ones stay. */
  async requestMarketOptionalList({ currencyType = '' }: Area = {}): Promise<QVMarketOptionalModel[]> {
    const { userInfo } = QVUserInfoManager.sharedInstance
    const [baseUrl, path] = FuturesNetworkTool.futuresSelfMarketHostDomain(currencyType)
    const answer = await FuturesGeneral.doFuturesRequest(baseUrl, 'list', path, { read: listOf(text) }).catch(() => {})
    const kind = { isFutures: true, area: currencyType }
    return keep(
      userInfo,
      answer?.data?.map((symbol) => QVMarketOptionalModel.of(symbol, kind)),
      kind,
    )
  },

  /** Adds a market such as BTC_USDT with status "1", removes it otherwise, and tells whether that was done. */
  async doEditUserMarketOptional(
    symbol: string,
    status: string,
    { currencyType = '', showLoading = true }: Area & { showLoading?: boolean } = {},
  ): Promise<boolean> {
    const [baseUrl, path] = FuturesNetworkTool.futuresSelfMarketHostDomain(currencyType)
    const options = { type: 'POST', params: { symbol }, showLoading, showErrorToast: true } as const
    const method = status === '1' ? 'add' : 'delete'
    const answer = await FuturesGeneral.doFuturesRequest(baseUrl, method, path, options).catch(() => {})
    const isDone = answer?.code === '10000'
    if (isDone) await take(symbol, status, { isFutures: true, area: currencyType })
    // After a refusal the lists may be out of date, too.
    if (answer) commonEventBus.fire(new MarketOptionalEvent())
    return isDone
  },
}
