import { or, type Read, record, text, truth } from 'platform/read'

const word = or(text, '')
/** The text form of whatever stands there. */
const written: Read<string> = (value) => (value === undefined ? '' : String(value))

/** A contact as the chat engine describes it. */
export const CommunityContractUserItem = record({
  userId: word,
  nickname: word,
  avatar: word,
  openUserId: word,
  /** What the user calls them. */
  remarkName: or(text, undefined),
  /** A number whose bits are roles. */
  userType: or(text, undefined),
  isMe: or(truth, false),
  /** The medal that they wear. */
  showLabelIndex: word,
  /** "1" for a favourite. */
  favouriteStatus: written,
  /** "1" for a customer who was won. */
  converStatus: written,
  addTime: word,
})
export type CommunityContractUserItem = ReturnType<typeof CommunityContractUserItem>
