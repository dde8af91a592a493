import { observer } from 'mobx-react-lite'
import { enterChat } from '../../actions/enterChat'
import type { CommunityContractGroupItem } from '../../model/CommunityContractGroupItem'
import { officialChat } from '../../model/CommunityMessageMsgItem'
import { groupNotes, star } from '../../model/contactIndex'
import { ChatAvatar } from '../../widgets/ChatAvatar'
import { HotBadge } from '../../widgets/HotBadge'
import { LetterIndex } from '../../widgets/LetterIndex'

/** The official chat needs no heading. */
const titleOf = (letter: string) => (letter === star ? undefined : letter)

/** Groups or topics by the letters of their names. */
export const GroupContact = observer(function GroupContact({ data }: { data: readonly CommunityContractGroupItem[] }) {
  return (
    <LetterIndex data={data} file={groupNotes} title={titleOf}>
      {(item) => <GroupContactListItem key={item.groupId} item={item} />}
    </LetterIndex>
  )
})

const GroupContactListItem = observer(({ item }: { item: CommunityContractGroupItem }) => {
  const { groupId, groupName, groupType, groupAvatar } = item
  return (
    <button
      type="button"
      className="flex h-62 w-full items-center gap-10 ps-15 pe-36 text-left active:bg-dark03 active:opacity-100"
      onClick={() => void enterChat({ chatId: groupId, chatType: groupType, chatName: groupName, avatar: groupAvatar })}
    >
      <ChatAvatar
        avatar={groupAvatar}
        icon={groupId === officialChat ? 'icon_official_hotchat.png' : 'icon_group_default.png'}
        className="size-38"
      />
      <HotBadge chatType={groupType} />
      <span className="min-w-0 truncate text-16 text-white02">{groupName}</span>
    </button>
  )
})
