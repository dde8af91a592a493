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
  doEditUserMarketOptional(
    symbol: string,
    status: string,
    { currencyType = '', showLoading = true }: Area & { showLoading?: boolean } = {},
  ): Promise<boolean> {
    const isAdded = status === '1'
    const host = futuresSelfMarketHostDomain(currencyType)
    const options = { showLoading, showErrorToast: true }
    return take(
      FuturesGeneral.act(host, isAdded ? 'add' : 'delete', { symbol }, options).then(
        (reply) => reply?.code === '10000',
      ),
      {
        marketName: symbol,
        isAdded,
        kind: { isFutures: true, area: currencyType },
        renew: () => FuturesOptionalRequest.requestMarketOptionalList({ currencyType }),
      },
    )
  },
}
