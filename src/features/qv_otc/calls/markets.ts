import { asText, listOf, or, record, text } from 'platform/read'
import type { ShownOptions } from 'qv_common/network/withLoading'
import { OtcCurrencyModel, QVOtcHomeTransPairs } from '../model/OtcMarkets'
import type { QVOtcAdItem } from '../model/QVOtcAdItem'
import { member, OTCNetworkUtils } from './OTCNetworkUtils'

const Markets = record({
  transPairs: listOf(QVOtcHomeTransPairs),
  basicCoins: or(listOf(OtcCurrencyModel), []),
  transArea: or(listOf(text), undefined),
})

/** All markets, and the fiats. */
export const getMarkets = (options?: ShownOptions) => OTCNetworkUtils.ask('getOtcMarket', {}, Markets, options)

/** The markets that are shown. An offer may stand in one that no longer is. */
export async function getShownPairs(options?: ShownOptions, ad?: QVOtcAdItem) {
  const markets = await getMarkets(options)
  return markets?.transPairs.filter(({ isVisible, marketName }) => isVisible || marketName === ad?.marketName)
}

/** The market in which an offer stands. */
export async function findPair({ amountUnit, moneyUnit }: QVOtcAdItem): Promise<QVOtcHomeTransPairs | undefined> {
  const markets = await getMarkets({ showLoading: true })
  return markets?.transPairs.find(
    ({ currencyType, exchangeType }) => currencyType === amountUnit && exchangeType === moneyUnit,
  )
}

export const getAveragePrice = (marketName: string) =>
  OTCNetworkUtils.ask('getMarketAvgPrice', { marketName }, member('avgPrice', asText), { showErrorToast: false })
