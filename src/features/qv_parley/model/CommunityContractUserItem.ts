import { or, type Read, record, text, textOrEmpty, truth } from 'platform/read'

/** The text form of whatever stands there. */
const written: Read<string> = (value) => (value === undefined ? '' : String(value))

/** A contact as the chat engine describes it. */
export const CommunityContractUserItem = record({
  userId: textOrEmpty,
  nickname: textOrEmpty,
  avatar: textOrEmpty,
  openUserId: textOrEmpty,
  /** What the user calls them. */
  remarkName: or(text, undefined),
  /** A number whose bits are roles. */
  userType: or(text, undefined),
  isMe: or(truth, false),
  /** The medal that they wear. */
  showLabelIndex: textOrEmpty,
  /** "1" for a favourite. */
  favouriteStatus: written,
  /** "1" for a customer who was won. */
  converStatus: written,
  addTime: textOrEmpty,
})
export type CommunityContractUserItem = ReturnType<typeof CommunityContractUserItem>
