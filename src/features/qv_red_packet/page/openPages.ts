import { definePage } from 'qv_common/navigator/definePage'

// The way from one page of this package to the next, whose code loads when it opens.

export const openCoinList = definePage('RedPacketCoinList', () => import('./send/RedPacketCoinList'))
export const openCouponList = definePage('CouponListPage', () => import('./send/CouponListPage'))
export const openChannelRedPacketSend = definePage('ChannelRedPacketSend', () => import('./send/ChannelRedPacketSend'))
export const openRecords = definePage('RedPacketRecordPage', () => import('./records/RedPacketRecordPage'))
export const openChannelRecords = definePage('ChannelRedPacketRecord', () => import('./records/ChannelRedPacketRecord'))
export const openDetail = definePage('RedPacketDetailScreen', () => import('./RedPacketDetailScreen'))
