import { definePage } from 'qv_common/navigator/definePage'

// The way from one page of this package to the next, whose code loads when it opens.

export const openCoinList = definePage('RedPacketCoinList', () => import('./pages/send/RedPacketCoinList'))
export const openCouponList = definePage('CouponListPage', () => import('./pages/send/CouponListPage'))
export const openChannelRedPacketSend = definePage(
  'ChannelRedPacketSend',
  () => import('./pages/send/ChannelRedPacketSend'),
)
export const openRecords = definePage('RedPacketRecordPage', () => import('./pages/records/RedPacketRecordPage'))
export const openChannelRecords = definePage(
  'ChannelRedPacketRecord',
  () => import('./pages/records/ChannelRedPacketRecord'),
)
export const openDetail = definePage('RedPacketDetailScreen', () => import('./pages/detail/RedPacketDetailScreen'))
