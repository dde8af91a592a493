import { observer } from 'mobx-react-lite'
import { images } from '../assets/images'
import { commonLocalized } from '../common/commonLocalized'

export type SortState = 'none' | 'up' | 'down'

const next = { none: 'down', down: 'up', up: 'none' } as const

const spoken = { up: '升序', down: '降序' } as const

/** What one more tap makes of it. */
const refreshSortState = (state: SortState): SortState => next[state]

interface Props {
  title: string
  state: SortState
  onChange: (state: SortState) => void
  className?: string
}

/** The head of a column by which a list can be sorted. */
export const CommonSortWidget = observer(({ title, state, onChange, className = '' }: Props) => {
  const Arrows = images[`icon_market_sort_${state}.png`]
  return (
    <button
      type="button"
      aria-pressed={state !== 'none'}
      aria-label={state === 'none' ? title : `${title}, ${commonLocalized(spoken[state])}`}
      className={`flex min-w-0 items-center gap-2 text-12 text-dark06 default:h-40 ${className}`}
      onClick={() => onChange(refreshSortState(state))}
    >
      <span className="truncate">{title}</span>
      <Arrows className="h-12 w-8 shrink-0" />
    </button>
  )
})
