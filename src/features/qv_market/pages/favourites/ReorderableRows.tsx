import { type FullGestureState, useDrag } from '@use-gesture/react'
import { observer } from 'mobx-react-lite'
import { lightHaptic } from 'platform/device'
import { type ReactNode, useEffect, useRef, useState } from 'react'

interface Props<T> {
  data: readonly T[]
  keyOf: (row: T) => string
  /** Takes the row at `from` out and puts it in at `to`. */
  onMove: (from: number, to: number) => void
  /** `handle` goes to what the finger drags. */
  children: (row: T, handle: object, index: number) => ReactNode
}

/** How near the edge a finger scrolls the list, and by how much in each frame. */
const [edge, step] = [60, 6]
/** How long a finger rests on a row before it moves it, in milliseconds. */
const rest = 400

/** Rows of one height that a finger puts into another order. They scroll by themselves. */
export const ReorderableRows = observer(function ReorderableRows<T>({ data, keyOf, onMove, children }: Props<T>) {
  const box = useRef<HTMLUListElement>(null)
  const [drag, setDrag] = useState<{ from: number; y: number }>()
  const finger = useRef({ at: 0, moved: 0, scrolled: 0 })
  const from = drag?.from
  const height = box.current?.firstElementChild?.clientHeight ?? 0
  const to = drag && drag.from + Math.round(drag.y / height)

  /** The row follows the finger and what has been scrolled since, but never out of the list. */
  const follow = (from: number) => {
    const { moved, scrolled } = finger.current
    const y = moved + (box.current?.scrollTop ?? 0) - scrolled
    setDrag({ from, y: Math.max(-from * height, Math.min((data.length - 1 - from) * height, y)) })
  }
  const move = ({ args: [from], first, last, movement: [, moved], xy: [, at] }: FullGestureState<'drag'>) => {
    if (first) {
      lightHaptic()
      finger.current.scrolled = box.current?.scrollTop ?? 0
    }
    Object.assign(finger.current, { at, moved })
    if (!last) return follow(from)
    setDrag(undefined)
    if (to !== undefined && to !== from) onMove(from, to)
  }
  const bind = useDrag(move, { axis: 'y', pointer: { touch: true } })
  // Anywhere else on a row a finger has to rest first, or it scrolls the list.
  const bindRow = useDrag(
    (state) => {
      if (!(state.event.target as Element).closest('[data-handle]')) move(state)
    },
    { pointer: { touch: true }, preventScroll: rest, preventScrollAxis: 'xy', delay: rest },
  )
  const scroll = () => {
    const { top = 0, bottom = 0 } = box.current?.getBoundingClientRect() ?? {}
    const { at } = finger.current
    const way = at < top + edge ? -1 : at > bottom - edge ? 1 : 0
    if (!way || from === undefined) return
    box.current?.scrollBy(0, way * step)
    follow(from)
  }
  const scrolling = useRef(scroll)
  scrolling.current = scroll
  useEffect(() => {
    if (from === undefined) return
    const timer = setInterval(() => scrolling.current(), 16)
    return () => clearInterval(timer)
  }, [from])

  const offset = (index: number) => {
    if (!drag || to === undefined) return 0
    if (index === drag.from) return drag.y
    if (index > drag.from && index <= to) return -height
    return index < drag.from && index >= to ? height : 0
  }
  return (
    <ul ref={box} className="relative h-full overflow-y-auto">
      {data.map((row, index) => (
        <li
          key={keyOf(row)}
          {...bindRow(index)}
          className={`bg-dark02 ${index === from ? 'relative z-1 shadow-lg' : drag ? 'transition-transform duration-150' : ''}`}
          style={{ transform: drag && `translateY(${offset(index)}px)` }}
        >
          {children(row, { ...bind(index), 'data-handle': '' }, index)}
        </li>
      ))}
    </ul>
  )
})
