import { text } from 'platform/read'
import { FuturesGeneral } from 'qv_common/network/FuturesGeneral'
import { FuturesNetworkTool } from 'qv_common/network/FuturesNetworkTool'
import { QVMarketOptionalModel } from '../model/QVMarketOptionalModel'
import { keep, listOrNone, take } from './favouriteAnswers'

const { futuresSelfMarketHostDomain } = FuturesNetworkTool

interface Area {
  /** "usdt" or "dq". */
  currencyType?: string
}

/** The user's favourite contract markets at the exchange. */
export const FuturesOptionalRequest = {
  /** Fetches and stores them; nothing when that fails, and then the stored ones stay. */
  requestMarketOptionalList({ currencyType = '' }: Area = {}): Promise<QVMarketOptionalModel[] | undefined> {
    const kind = { isFutures: true, area: currencyType }
    const list = listOrNone((symbol) => QVMarketOptionalModel.of(text(symbol), kind))
    return keep(kind, () => FuturesGeneral.ask(futuresSelfMarketHostDomain(currencyType), 'list', list))
  },

  /** Adds a market such as BTC_USDT with status "1", removes it otherwise, and tells whether that was done. */
  async doEditUserMarketOptional(
    symbol: string,
    status: string,
    { currencyType = '', showLoading = true }: Area & { showLoading?: boolean } = {},
  ): Promise<boolean> {
    const method = status === '1' ? 'add' : 'delete'
    const options = { showLoading, showErrorToast: true }
    const answer = await FuturesGeneral.act(futuresSelfMarketHostDomain(currencyType), method, { symbol }, options)
    const isDone = answer?.code === '10000'
    if (isDone) await take(symbol, status, { isFutures: true, area: currencyType })
    // Without an answer it may have been done, and after a refusal the stored list may be out of date.
    else void FuturesOptionalRequest.requestMarketOptionalList({ currencyType })
    return isDone
  },
}
