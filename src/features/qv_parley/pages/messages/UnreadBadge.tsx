import { observer } from 'mobx-react-lite'

/** How many messages are unread; nothing for none. */
export const UnreadBadge = observer(
  ({ count }: { count: number }) =>
    count > 0 && (
      <b className="h-18 min-w-18 rounded-9 bg-main px-5 text-center font-normal text-11 text-label leading-18">
        {count > 99 ? '99+' : count}
      </b>
    ),
)
