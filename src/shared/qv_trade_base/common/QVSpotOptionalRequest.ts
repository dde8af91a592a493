import { listOf, record } from 'platform/read'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { General } from 'qv_common/network/General'
import { commonEventBus, MarketOptionalEvent } from 'qv_common/utils/EventBus'
import { QVMarketOptionalModel } from '../model/QVMarketOptionalModel'
import { keep, take } from './favouriteAnswers'

const favourites = record({ marketList: listOf(QVMarketOptionalModel.fromMapSpot) })

/** The user's favourite spot markets at the exchange. */
export const QVSpotOptionalRequest = {
  /** Fetches and stores them; none when that fails, and then the stored ones stay. */
  async requestMarketOptionalList(): Promise<QVMarketOptionalModel[]> {
    const { userInfo } = QVUserInfoManager.sharedInstance
    const answer = await General.ask('vip', 'getMarketList', {}, favourites)
    return keep(userInfo, answer?.marketList, { isFutures: false })
  },

  /** Adds a market such as BTC_USDT with status "1", removes it with "2", and tells whether that was done. */
  async doEditUserMarketOptional(marketName: string, status: string, { showLoading = true } = {}): Promise<boolean> {
    const params = { marketName, isThird: '0', status }
    const options = { showLoading, showErrorToast: true }
    const done = await General.ask('vip', 'doEditUserMarket', params, () => true, options)
    if (!done) return false
    await take(marketName, status, { isFutures: false })
    commonEventBus.fire(new MarketOptionalEvent())
    return true
  },
}
