import { definePage } from 'qv_common/navigator/definePage'

// The way from one page of this package to the next, whose code loads when it opens.

export const openMessagePage = definePage('CommunityMessageView', () => import('./pages/messages/CommunityMessageView'))
export const openNetworkConfigPage = definePage('NetworkConfigPage', () => import('./pages/network/NetworkConfigPage'))
