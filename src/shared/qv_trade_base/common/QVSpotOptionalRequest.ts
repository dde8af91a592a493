import { done, record } from 'platform/read'
import { General } from 'qv_common/network/General'
import { QVMarketOptionalModel } from '../model/QVMarketOptionalModel'
import { keep, listOrNone, take } from './favouriteAnswers'

const favourites = record({ marketList: listOrNone(QVMarketOptionalModel.fromMapSpot) })

/** The user's favourite spot markets at the exchange. */
export const QVSpotOptionalRequest = {
  /** Fetches and stores them; nothing when that fails, and then the stored ones stay. */
  requestMarketOptionalList: (): Promise<QVMarketOptionalModel[] | undefined> =>
    keep({ isFutures: false }, async () => (await General.ask('vip', 'getMarketList', {}, favourites))?.marketList),

  /** Adds a market such as BTC_USDT with status "1", removes it with "2", and tells whether that was done. */
  doEditUserMarketOptional(marketName: string, status: string, { showLoading = true } = {}): Promise<boolean> {
    const params = { marketName, isThird: '0', status }
    const options = { showLoading, showErrorToast: true }
    return take(
      General.ask('vip', 'doEditUserMarket', params, done, options).then((isDone) => !!isDone),
      {
        marketName,
        isAdded: status === '1',
        kind: { isFutures: false },
        renew: QVSpotOptionalRequest.requestMarketOptionalList,
      },
    )
  },
}
