import { record, textOrEmpty } from 'platform/read'

/** A group, or a topic that anyone may join. */
export const CommunityContractGroupItem = record({
  groupId: textOrEmpty,
  groupName: textOrEmpty,
  memberNum: textOrEmpty,
  /** The chat's type. */
  groupType: textOrEmpty,
  groupAvatar: textOrEmpty,
})
export type CommunityContractGroupItem = ReturnType<typeof CommunityContractGroupItem>
