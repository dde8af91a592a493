import { definePage } from 'qv_common/navigator/definePage'

export const openKAppWebView = definePage('KAppWebView', () => import('./KAppWebView'))
export const openKAppDetail = definePage('KAppDetailScreen', () => import('./detail/KAppDetailScreen'))
