import { definePage } from 'qv_common/navigator/definePage'

/** Shows an order with all that it has traded. */
export const openEntrustDetails = definePage('QVEntrustDetailsPage', () => import('./QVEntrustDetailsPage'))
