import { definePage } from 'qv_common/navigator/definePage'

export const openKAppWebView = definePage('KAppWebView', () => import('./pages/app/KAppWebView'))
export const openKAppDetail = definePage('KAppDetailScreen', () => import('./pages/detail/KAppDetailScreen'))
