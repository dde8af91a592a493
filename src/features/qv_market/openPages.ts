import { definePage } from 'qv_common/navigator/definePage'

/** It may be loaded before anybody opens it. */
export const loadMarketPage = () => import('./pages/markets/QVMarketPage')

export const openMarketPage = definePage('QVMarketPage', loadMarketPage)
export const openSearchMarketPage = definePage('QVSearchMarketPage', () => import('./pages/search/QVSearchMarketPage'))
export const openOptionalEditPage = definePage(
  'QVOptionalEditPage',
  () => import('./pages/favourites/QVOptionalEditPage'),
)
