import { definePage } from 'qv_common/navigator/definePage'

/** The chart over the whole screen. */
export const openFullPage = definePage('QVKLineFullPage', () => import('./QVKLineFullPage'))
