import { definePage } from 'qv_common/navigator/definePage'

export const openMarketPage = definePage('QVMarketPage', () => import('./QVMarketPage'))
export const openSearchMarketPage = definePage('QVSearchMarketPage', () => import('./QVSearchMarketPage'))
export const openOptionalEditPage = definePage('QVOptionalEditPage', () => import('./QVOptionalEditPage'))
