import { useDrag } from '@use-gesture/react'
import { observer } from 'mobx-react-lite'
import { lightHaptic } from 'platform/device'
import { type ReactNode, useRef, useState } from 'react'

interface Props<T> {
  data: readonly T[]
  keyOf: (row: T) => string
  /** Takes the row at `from` out and puts it in at `to`. */
  onMove: (from: number, to: number) => void
  /** `handle` goes to what the finger drags. */
  children: (row: T, handle: object, index: number) => ReactNode
}

/** Rows of one height that a finger puts into another order. */
export const ReorderableRows = observer(function ReorderableRows<T>({ data, keyOf, onMove, children }: Props<T>) {
  const list = useRef<HTMLUListElement>(null)
  const [drag, setDrag] = useState<{ from: number; y: number }>()
  const height = list.current?.firstElementChild?.clientHeight ?? 60
  const targetOf = (from: number, y: number) => Math.max(0, Math.min(data.length - 1, from + Math.round(y / height)))
  const bind = useDrag(
    ({ args: [from], first, last, movement: [, y] }) => {
      if (first) lightHaptic()
      setDrag(last ? undefined : { from, y })
      const to = targetOf(from, y)
      if (last && to !== from) onMove(from, to)
    },
    { axis: 'y', pointer: { touch: true } },
  )
  const to = drag && targetOf(drag.from, drag.y)
  const offset = (index: number) => {
    if (!drag || to === undefined) return 0
    if (index === drag.from) return drag.y
    if (index > drag.from && index <= to) return -height
    return index < drag.from && index >= to ? height : 0
  }
  return (
    <ul ref={list}>
      {data.map((row, index) => (
        <li
          key={keyOf(row)}
          className={`bg-dark02 ${index === drag?.from ? 'relative z-1 shadow-lg' : drag ? 'transition-transform duration-150' : ''}`}
          style={{ transform: drag ? `translateY(${offset(index)}px)` : undefined }}
        >
          {children(row, bind(index), index)}
        </li>
      ))}
    </ul>
  )
})
