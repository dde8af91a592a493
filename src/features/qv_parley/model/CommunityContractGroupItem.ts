import { or, record, text } from 'platform/read'

const word = or(text, '')

/** A group, or a topic that anyone may join. */
export const CommunityContractGroupItem = record({
  groupId: word,
  groupName: word,
  memberNum: word,
  /** The chat's type. */
  groupType: word,
  groupAvatar: word,
})
export type CommunityContractGroupItem = ReturnType<typeof CommunityContractGroupItem>
