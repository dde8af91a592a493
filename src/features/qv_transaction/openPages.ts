import { definePage } from 'qv_common/navigator/definePage'

// The way to each page of this package, whose code loads when it opens.

/** The chart over the whole screen. It may lie on a phone that stands, so no drag from the phone's edge takes it away. */
export const openFullPage = definePage('QVKLineFullPage', () => import('./pages/chart/full/QVKLineFullPage'), {
  fullscreenDialog: true,
})

// How the chart looks.
export const openPreferencePage = definePage(
  'QVKLinePreferenceMainPage',
  () => import('./pages/chartSettings/QVKLinePreferenceMainPage'),
)
export const openHeightPage = definePage(
  'QVKLinePreferenceHeightPage',
  () => import('./pages/chartSettings/QVKLinePreferenceHeightPage'),
)
export const openIntervalsPage = definePage(
  'QVKLinePreferenceIntervalsSetting',
  () => import('./pages/chartSettings/QVKLinePreferenceIntervalsSetting'),
)

export const openPriceRemindPage = definePage('PriceRemindPage', () => import('./pages/priceAlerts/PriceRemindPage'))
export const openRemindRecordPage = definePage('RemindRecordPage', () => import('./pages/priceAlerts/RemindRecordPage'))

// The records of the user's orders.
export const openEntrustSpotPage = definePage('QVEntrustSpotPage', () => import('./pages/records/QVEntrustSpotPage'))
export const openEntrustLeverPage = definePage('QVEntrustLeverPage', () => import('./pages/records/QVEntrustLeverPage'))
export const openEntrustDetailPage = definePage(
  'QVEntrustDetailPage',
  () => import('./pages/records/QVEntrustDetailPage'),
)

/** Ends with the market by which a list is to be filtered, or all of them. */
export const openMarketSearchPage = definePage(
  'QVMarketSearchPage',
  () => import('./pages/marketSearch/QVMarketSearchPage'),
)

/** Ends with a coin of the cross margin account, or all. */
export const searchCrossCurrency = definePage(
  'QVCrossCurrencySearchPage',
  () => import('./pages/marketSearch/QVCrossCurrencySearchPage'),
)
