import { type Id, number, or, record, recordsOf, textOrEmpty, wholeId } from 'platform/read'
import type { Look } from 'qv_common/network/moveMoney'
import { member, OTCNetworkUtils, type Params } from './OTCNetworkUtils'

const QVOTCAppealItem = record({ id: or(wholeId, undefined), appealType: or(number, undefined) })
export type QVOTCAppealItem = ReturnType<typeof QVOTCAppealItem>

/** What one side has said about an order. */
const QVOTCAppealReplyItem = record({
  id: or(wholeId, 0),
  /** 1: the one who buys the coins. */
  role: or(number, 0),
  roleName: textOrEmpty,
  nickName: textOrEmpty,
  content: textOrEmpty,
  /** The addresses of pictures, joined by commas. */
  images: textOrEmpty,
  createTimeShow: textOrEmpty,
})
export type QVOTCAppealReplyItem = ReturnType<typeof QVOTCAppealReplyItem>

/** An order about which nobody has complained has none. */
const Appeal = record({ otcAppeal: or(QVOTCAppealItem, undefined) })
const Statements = member('otcAppealDetails', recordsOf(QVOTCAppealReplyItem))

export const getAppeal = (orderId: string) =>
  OTCNetworkUtils.ask('getOtcAppeal', { orderId }, Appeal, { showLoading: true })

export const getStatements = (orderId: string) => OTCNetworkUtils.ask('getOtcAppealDetails', { orderId }, Statements)

/** Files an appeal, or says more about the one whose id is given. */
export const sendAppeal = (params: Params, options: { look: Look; showLoading: boolean }) =>
  OTCNetworkUtils.act(params.id === undefined ? 'applyAppeal' : 'submitAppealDetail', params, {
    ...options,
    saysDone: true,
  })

export const cancelAppeal = (appealId?: Id) => OTCNetworkUtils.act('cancelAppeal', { id: String(appealId) })
