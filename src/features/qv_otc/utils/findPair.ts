import { OtcMarketReply, type QVOtcHomeTransPairs } from '../model/OtcMarkets'
import type { QVOtcAdItem } from '../model/QVOtcAdItem'
import { OTCNetworkUtils } from './OTCNetworkUtils'

/** The market in which an offer stands. */
export async function findPair({ amountUnit, moneyUnit }: QVOtcAdItem): Promise<QVOtcHomeTransPairs | undefined> {
  const reply = await OTCNetworkUtils.ask('getOtcMarket', {}, OtcMarketReply, { showLoading: true })
  return reply?.transPairs.find(
    ({ currencyType, exchangeType }) => currencyType === amountUnit && exchangeType === moneyUnit,
  )
}
