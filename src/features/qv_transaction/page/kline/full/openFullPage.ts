import { definePage } from 'qv_common/navigator/definePage'

/** The chart over the whole screen. It may lie on a phone that stands, so no drag from the phone's edge takes it away. */
export const openFullPage = definePage('QVKLineFullPage', () => import('./QVKLineFullPage'), { fullscreenDialog: true })
