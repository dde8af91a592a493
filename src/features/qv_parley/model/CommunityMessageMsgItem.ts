import { or, record, text, truth, whole } from 'platform/read'

/** A conversation as the chat engine describes it. */
export const CommunityMessageMsgItem = record({
  /** The partner's user id, or the id of the group or order. */
  chatId: or(text, ''),
  /** "0" is one partner, "5" all who talk about a coin; the engine knows the others. */
  chatType: or(text, ''),
  orderId: or(text, ''),
  avatar: or(text, ''),
  chatName: or(text, ''),
  message: or(text, ''),
  time: or(whole, 0),
  unreadMsgCount: or(whole, 0),
  currencyAmount: or(text, ''),
  alwaysTop: or(truth, false),
  showLabelIndex: or(text, ''),
})
export type CommunityMessageMsgItem = ReturnType<typeof CommunityMessageMsgItem>
