import { definePage } from 'qv_common/navigator/definePage'

// The way to each page of this package, whose code loads when it opens.

/** The chart over the whole screen. It may lie on a phone that stands, so no drag from the phone's edge takes it away. */
export const openFullPage = definePage('QVKLineFullPage', () => import('./page/kline/full/QVKLineFullPage'), {
  fullscreenDialog: true,
})

// How the chart looks.
export const openPreferencePage = definePage(
  'QVKLinePreferenceMainPage',
  () => import('./page/kline_preference/QVKLinePreferenceMainPage'),
)
export const openHeightPage = definePage(
  'QVKLinePreferenceHeightPage',
  () => import('./page/kline_preference/QVKLinePreferenceHeightPage'),
)
export const openIntervalsPage = definePage(
  'QVKLinePreferenceIntervalsSetting',
  () => import('./page/kline_preference/QVKLinePreferenceIntervalsSetting'),
)

export const openPriceRemindPage = definePage('PriceRemindPage', () => import('./page/price_remind/PriceRemindPage'))
export const openRemindRecordPage = definePage('RemindRecordPage', () => import('./page/price_remind/RemindRecordPage'))

// The records of the user's orders.
export const openEntrustSpotPage = definePage('QVEntrustSpotPage', () => import('./page/entrust/QVEntrustSpotPage'))
export const openEntrustLeverPage = definePage('QVEntrustLeverPage', () => import('./page/entrust/QVEntrustLeverPage'))
export const openEntrustDetailPage = definePage(
  'QVEntrustDetailPage',
  () => import('./page/entrust/QVEntrustDetailPage'),
)

/** Ends with the market by which a list is to be filtered, or all of them. */
export const openMarketSearchPage = definePage('QVMarketSearchPage', () => import('./page/QVMarketSearchPage'))

/** Ends with a coin of the cross margin account, or all. */
export const searchCrossCurrency = definePage(
  'QVCrossCurrencySearchPage',
  () => import('./page/QVCrossCurrencySearchPage'),
)
