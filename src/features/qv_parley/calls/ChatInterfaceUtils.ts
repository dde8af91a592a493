import { asText, type Read, record } from 'platform/read'
import { General, type QVNetworkError } from 'qv_common/network/General'
import { withErrors } from 'qv_common/network/withLoading'
import { CommunityContractFriendItem } from '../model/CommunityContractFriendItem'

type Members = Record<string, unknown>

const members: Read<Members> = (value) => {
  if (typeof value === 'object' && value && !Array.isArray(value)) return value as Members
  throw new TypeError('It is no object')
}
const texts: Read<Record<string, string>> = (value) =>
  Object.fromEntries(Object.entries(members(value)).map(([name, one]) => [name, asText(one)]))

/** The engine hears of a refusal by its code and its words. */
const refusal = ({ code, message }: QVNetworkError) => ({ code, message })

/** What the chat wants to know of the exchange. */
export const ChatInterfaceUtils = {
  /** Who has that name; `found` is false when nobody has. Nothing when it can't be known, which the user has read then. */
  getFriendInfo: (
    friendUserName: string,
  ): Promise<{ item?: CommunityContractFriendItem; found: boolean } | undefined> =>
    General.doRequest('user', 'getFriendUserInfo', { friendUserName }, CommunityContractFriendItem, withErrors).then(
      ({ data }) => ({ item: data, found: true }),
      ({ code }: QVNetworkError) => (code === '3004' ? { found: false } : undefined),
    ),

  getFdUserInfo: (fdUserId: string): Promise<Members> =>
    General.doRequest('vip', 'getFdUserInfo', { fdUserId }, record({ userInfo: members })).then(
      ({ data }) => data.userInfo,
      refusal,
    ),

  getUserHistory30d: (fdUserId: string): Promise<Members> =>
    General.doRequest('vip', 'getUserHistory30d', { fdUserId }, members).then(({ data }) => data, refusal),

  getCouponStatus: (orderId: string): Promise<Record<string, string>> =>
    General.doRequest('coupon', 'getCouponStatus', { orderId }, texts).then(
      ({ data, code }) => ({ ...data, code }),
      refusal,
    ),
}
