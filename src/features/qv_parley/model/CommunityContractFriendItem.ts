import { number, or, record, text } from 'platform/read'

/** Somebody who was searched for by the name that they sign in with. */
export const CommunityContractFriendItem = record({
  friendUserAvatarName: or(text, ''),
  friendSourceUserUid: or(number, -1),
  friendUserNickname: or(text, ''),
})
export type CommunityContractFriendItem = ReturnType<typeof CommunityContractFriendItem>
