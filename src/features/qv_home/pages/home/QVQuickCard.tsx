import { observer } from 'mobx-react-lite'
import { CommonImage } from 'qv_common/widgets/CommonImage'
import { openLink } from '../../actions/openLink'
import type { ActivityItem } from '../../model/home'

interface Props {
  item: ActivityItem
  /** As wide as the page. */
  isLarge: boolean
}

/** An activity with its picture. */
export const QVQuickCard = observer(({ item: { theme, desc, icon, jumpUrl }, isLarge }: Props) => (
  <button
    type="button"
    disabled={jumpUrl === undefined}
    className={`flex min-h-80 justify-between gap-8 rounded-4 bg-dark03 py-10 pl-15 text-left pressed:opacity-80 ${isLarge ? 'col-span-2 items-center pr-15' : 'items-end pr-10'}`}
    onClick={() => openLink(jumpUrl ?? '')}
  >
    <span className="min-w-0 self-start">
      <b className={`block font-medium text-white02 ${isLarge ? 'mt-6 text-16' : 'text-14'}`}>{theme}</b>{' '}
      <span className="mt-6 line-clamp-2 text-12 text-gray02">{desc}</span>
    </span>
    <CommonImage src={icon} className={`shrink-0 object-contain ${isLarge ? 'size-60' : 'h-41 w-40'}`} />
  </button>
))
