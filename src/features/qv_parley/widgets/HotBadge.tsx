import { observer } from 'mobx-react-lite'
import { localized } from '../assets/localized'

/** Marks a chat that is open to everyone. */
export const HotBadge = observer(
  ({ chatType }: { chatType: string }) =>
    (chatType === '4' || chatType === '5') && (
      <i className="shrink-0 rounded-4 bg-main px-5 text-11 text-label not-italic leading-18">{localized('热聊')}</i>
    ),
)
