import { observer } from 'mobx-react-lite'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { images } from '../../assets/images'
import { type CommunityMessageMsgItem, officialChat } from '../../model/CommunityMessageMsgItem'
import { noticeType } from '../../stores/Conversations'
import { ChatAvatar } from '../../widgets/ChatAvatar'
import { HotBadge } from '../../widgets/HotBadge'
import type { CommunityMessageViewState } from './CommunityMessageViewState'

const Pin = images['icon_red_always_top.png']

function iconOf({ chatType, chatId }: CommunityMessageMsgItem) {
  if (chatType === noticeType) return 'icon_notice_avatar.png'
  if (chatId === officialChat) return 'icon_official_hotchat.png'
  return chatType === '0' ? 'user_image.png' : 'icon_group_default.png'
}

/** How many messages are unread; nothing for none. */
const UnreadBadge = observer(
  ({ count }: { count: number }) =>
    count > 0 && (
      <b className="h-18 min-w-18 rounded-9 bg-main px-5 text-center font-normal text-11 text-label leading-18">
        {count > 99 ? '99+' : count}
      </b>
    ),
)

interface Props {
  item: CommunityMessageMsgItem
  page: CommunityMessageViewState
}

/** One conversation with its last message. A tap opens the native window. */
export const Conversation = observer(({ item, page }: Props) => {
  const { chatType, chatName, message, time, unreadMsgCount, showLabelIndex } = item
  const { medalOf, refreshCount } = page.mine
  const medal = chatType === '0' ? medalOf(showLabelIndex) : undefined
  return (
    <button
      type="button"
      className="relative flex w-full items-center gap-12 px-16 py-12 text-left active:bg-dark03 active:opacity-100"
      onClick={() => void page.enter(item)}
    >
      <ChatAvatar avatar={item.avatar} version={refreshCount} icon={iconOf(item)} medal={medal} />
      <span className="min-w-0 flex-1">
        <span className="flex items-center gap-8">
          <HotBadge chatType={chatType} />
          <b className="truncate font-semibold text-16 text-white02">{chatName}</b>
        </span>{' '}
        <span data-cut className="mt-4 block truncate text-14 text-gray02">
          {message}
        </span>
      </span>{' '}
      <span className="flex shrink-0 flex-col items-end gap-6 self-start pt-4 text-12 text-gray01">
        {QVDateUtils.convertTimeFormatString2(time, { pattern: 'MM-dd' })} <UnreadBadge count={unreadMsgCount} />
      </span>
      {item.alwaysTop && <Pin className="absolute top-4 right-4 size-12 text-red" />}
    </button>
  )
})
