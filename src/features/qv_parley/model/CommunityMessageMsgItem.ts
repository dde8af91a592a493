import { or, record, textOrEmpty, truth, whole } from 'platform/read'

/** The exchange's own group chat. */
export const officialChat = '415561117931417600'

/** A conversation as the chat engine describes it. */
export const CommunityMessageMsgItem = record({
  /** The partner's user id, or the id of the group or order. */
  chatId: textOrEmpty,
  /** "0" is one partner, "5" all who talk about a coin; the engine knows the others. */
  chatType: textOrEmpty,
  orderId: textOrEmpty,
  avatar: textOrEmpty,
  chatName: textOrEmpty,
  message: textOrEmpty,
  time: or(whole, 0),
  unreadMsgCount: or(whole, 0),
  currencyAmount: textOrEmpty,
  alwaysTop: or(truth, false),
  showLabelIndex: textOrEmpty,
})
export type CommunityMessageMsgItem = ReturnType<typeof CommunityMessageMsgItem>
