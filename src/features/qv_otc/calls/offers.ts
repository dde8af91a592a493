import { listOf, or, record, recordsOf, whole } from 'platform/read'
import type { QVNetworkError } from 'qv_common/network/General'
import type { Look } from 'qv_common/network/moveMoney'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import type { Side } from '../model/OtcMarkets'
import { QVOtcAdItem } from '../model/QVOtcAdItem'
import { member, OTCNetworkUtils, type Params } from './OTCNetworkUtils'

const Offers = record({
  userRegisterDays: or(whole, undefined),
  onlineAdList: recordsOf(QVOtcAdItem),
  fastAdList: or(listOf(QVOtcAdItem), undefined),
})

/** The offers on a market, and the one that the exchange recommends. */
export const getOffers = (params: Params) => OTCNetworkUtils.ask('getOnlineAdList', params, Offers)

/** The offers of one merchant, or the user's own. */
export const getPublishedOffers = (params: Params) =>
  OTCNetworkUtils.ask('getPublishAdList', params, member('publishAdList', recordsOf(QVOtcAdItem)))

interface Wanted {
  side: Side
  payWay: number
  marketName?: string
  isMoney?: boolean
  /** Without one the offers may ask for another amount. */
  amount?: string
}

/** The offers that fit, the best first; nothing after a failure, which the user has been told. */
export async function findAds(wanted: Wanted): Promise<readonly QVOtcAdItem[] | undefined> {
  const { side, payWay, marketName, isMoney = true, amount } = wanted
  const params = {
    isBuy: side === 'buy' ? '2' : '1',
    price: amount,
    payWay: String(payWay),
    marketName,
    amountType: isMoney ? '2' : '1',
  }
  const read = member('list', recordsOf(QVOtcAdItem))
  try {
    return (await OTCNetworkUtils.request('fastOtcAd', params, read, { showLoading: true })).data
  } catch (error) {
    const { code, message } = error as QVNetworkError
    if (code === '60000') return []
    CommonToast.show(message)
  }
}

/** Puts up a new offer, or changes the one whose id is given. */
export const publishOffer = (params: Params, look: Look) =>
  OTCNetworkUtils.act(params.id === undefined ? 'publishAd' : 'editAd', params, { look, saysDone: true })
export const takeDownOffer = ({ id }: QVOtcAdItem) =>
  OTCNetworkUtils.act('offSalesAd', { id: String(id) }, { saysDone: true })
