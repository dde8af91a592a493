import { observer } from 'mobx-react-lite'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { images } from '../assets/images'
import { localized } from '../assets/localized'
import { ChatMethodChannelUtils } from '../calls/ChatMethodChannelUtils'
import type { CommunityContractUserItem } from '../model/CommunityContractUserItem'
import { contactNotes, noticeContact, shownName, star } from '../model/contactIndex'
import { conversations } from '../stores/Conversations'
import { ChatAvatar } from './ChatAvatar'
import { LetterIndex } from './LetterIndex'

const titleOf = (letter: string) => (letter === star ? star + localized('个人收藏') : letter)

interface Props {
  data: readonly CommunityContractUserItem[]
  /** Another number loads the pictures anew. */
  version?: number
  /** What stands at the right end of a row. */
  note?: (item: CommunityContractUserItem) => string
  /** Those who are chosen. With them a tap chooses somebody instead of opening their profile. */
  selected?: readonly CommunityContractUserItem[]
  onTap?: (item: CommunityContractUserItem) => void
}

function open({ userType, userId }: CommunityContractUserItem): void {
  if (userType === noticeContact) void QVModuleService.pushPage('qv_notice', 'QVNoticePage')
  else if (userId) ChatMethodChannelUtils.gotoFriendInfoView(userId)
}

/** People by the letters of their names. */
export const ContractWidget = observer(function ContractWidget({ data, onTap = open, ...props }: Props) {
  return (
    <LetterIndex data={data} file={contactNotes} title={titleOf}>
      {(item) => <ContractListItem key={item.userId} item={item} onTap={onTap} {...props} />}
    </LetterIndex>
  )
})

const [Checked, Unchecked] = [images['icon_item_selected.png'], images['icon_item_not_selected.png']]

interface RowProps extends Omit<Props, 'data'> {
  item: CommunityContractUserItem
}

const ContractListItem = observer(({ item, version, note, selected, onTap }: RowProps) => {
  const { userType, avatar, isMe, remarkName, nickname, showLabelIndex } = item
  const isChosen = selected?.includes(item)
  const Check = isChosen ? Checked : Unchecked
  return (
    <button
      type="button"
      aria-pressed={isChosen}
      className="flex h-62 w-full items-center gap-10 ps-15 pe-36 text-left active:bg-dark03 active:opacity-100"
      onClick={() => onTap?.(item)}
    >
      {selected && <Check className={`size-24 shrink-0 ${isChosen ? 'text-main' : 'text-dark06'}`} />}
      <ChatAvatar
        avatar={avatar}
        version={version}
        icon={userType === noticeContact ? 'icon_notice_avatar.png' : 'user_image.png'}
        medal={conversations().medalOf(showLabelIndex)}
        className="size-38"
      />
      <span className="min-w-0 flex-1">
        <span className="block truncate text-16 text-white02">{shownName(item)}</span>
        {!isMe && remarkName && (
          <span className="mt-3 block truncate text-12 text-gray02">
            {localized('昵称')}：{nickname}
          </span>
        )}
      </span>{' '}
      {note && <span className="shrink-0 text-12 text-gray02">{note(item)}</span>}
    </button>
  )
})
