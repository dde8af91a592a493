import { or, record, textOrEmpty, wholeId } from 'platform/read'

/** Somebody who was searched for by the name that they sign in with. */
export const CommunityContractFriendItem = record({
  friendUserAvatarName: textOrEmpty,
  friendSourceUserUid: or(wholeId, -1),
  friendUserNickname: textOrEmpty,
})
export type CommunityContractFriendItem = ReturnType<typeof CommunityContractFriendItem>
