import { definePage } from 'qv_common/navigator/definePage'

// The way to each page of this package, whose code loads when it opens.

/** The user's orders, positions and money moves in the contracts. */
export const openEntrustPage = definePage('QVEntrustFuturesPage', () => import('./pages/records/QVEntrustFuturesPage'))

/** Shows an order with all that it has traded. */
export const openEntrustDetails = definePage(
  'QVEntrustDetailsPage',
  () => import('./pages/records/QVEntrustDetailsPage'),
)

/** Ends with the market by which records are to be filtered, or with nothing when the user turns away. */
export const searchMarket = definePage('QVMarketSearchPage', () => import('./pages/marketSearch/QVMarketSearchPage'))

/** A page of the trading competition's own site. */
export const openCompetitionPage = definePage(
  'FuturesPageWebView',
  () => import('./pages/competition/FuturesPageWebView'),
)
