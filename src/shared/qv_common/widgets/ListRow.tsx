import { observer } from 'mobx-react-lite'
import type { ComponentType, ReactNode } from 'react'
import { images } from '../assets/images'

const [Arrow, Check] = [images['icon_right_arrow_big.png'], images['icon_item_selected.png']]

interface Props {
  /** An entry of a package's `assets/images`. */
  icon?: ComponentType<{ className?: string; strokeWidth?: number }>
  title: ReactNode
  /** A small line under the title. */
  note?: ReactNode
  /** At the right. */
  value?: ReactNode
  /** In place of the arrow: a switch, a button. */
  children?: ReactNode
  /** The row is one of several choices; the chosen one has a mark. */
  chosen?: boolean
  /** Without it the row only shows something. */
  onTap?: () => void
}

/** A line of a menu, of settings, or of choices. */
export const ListRow = observer(({ icon: Icon, title, note, value, children, chosen, onTap }: Props) => {
  const content = (
    <>
      {Icon && <Icon className="size-24 shrink-0 text-gray02" strokeWidth={1.5} />}
      <span className="min-w-0 flex-1 text-pretty text-16 text-white02">
        {title}
        {note && <span className="mt-2 block text-12 text-gray02">{note}</span>}
      </span>
      {value && <span className="max-w-[55%] break-words text-right text-14 text-gray02">{value}</span>}
      {children ??
        (chosen !== undefined ? (
          <Check className={`size-24 shrink-0 text-red ${chosen ? '' : 'invisible'}`} />
        ) : (
          onTap && <Arrow className="-mr-4 size-16 shrink-0 text-gray02" />
        ))}
    </>
  )
  const look = 'flex min-h-56 w-full items-center gap-12 py-8 text-left'
  if (!onTap) return <div className={look}>{content}</div>
  return (
    <button type="button" aria-pressed={chosen} className={`${look} active:opacity-60`} onClick={onTap}>
      {content}
    </button>
  )
})

/** Sets groups of rows apart. */
export const ListLine = observer(() => <hr className="my-4 border-0 border-dark04 border-t" />)

interface ChoiceProps<T> {
  options: readonly { value: T; title: string; icon?: Props['icon'] }[]
  chosen?: T
  onChoice: (value: T) => void
}

/** Rows of which one is chosen. */
export const ChoiceRows = observer(<T,>({ options, chosen, onChoice }: ChoiceProps<T>) =>
  options.map(({ value, ...row }) => (
    <ListRow key={String(value)} {...row} chosen={value === chosen} onTap={() => onChoice(value)} />
  )),
) as <T>(props: ChoiceProps<T>) => ReactNode
