import { observer } from 'mobx-react-lite'
import { isTouched } from 'platform/press'
import { Scroller } from 'qv_common/widgets/QVESmartRefresher'
import { type ReactElement, useContext, useEffect, useRef, useState } from 'react'

/** So many rows are drawn beyond each end of the screen. */
const beyond = 4
const inDesign = (length: number) => `calc(${length} * var(--spacing))`

interface Named {
  symbol: string
}

interface Props<T extends Named> {
  data: readonly T[]
  /** That of each row, as in `h-60`. */
  rowHeight: number
  /** The same function each time, or all rows are drawn again. */
  children: (record: T) => ReactElement
}

interface RowProps<T extends Named> extends Pick<Props<T>, 'rowHeight' | 'children'> {
  record: T
  index: number
}

const Row = observer(<T extends Named>({ record, index, rowHeight, children }: RowProps<T>) => {
  const press = useRef({ on: '', isLost: false })
  return (
    <div
      className="absolute inset-x-0 contain-strict"
      style={{ top: inDesign(index * rowHeight), height: inDesign(rowHeight) }}
      // In another order the row may show another record before the finger is up: nobody meant to tap that.
      onPointerDownCapture={() => {
        press.current = { on: record.symbol, isLost: false }
      }}
      onPointerUpCapture={() => {
        press.current.isLost = press.current.on !== record.symbol
      }}
      onClickCapture={(event) => {
        if (press.current.isLost) event.stopPropagation()
        press.current.isLost = false
      }}
    >
      {children(record)}
    </div>
  )
})

/**
 * Rows of one height inside a `QVESmartRefresher`. A row that scrolls away shows what comes at the other end: on a slow
 * phone making a new one for each would hold the finger up.
 */
export const ReusedRows = observer(<T extends Named>({ data, rowHeight, children }: Props<T>) => {
  const scroller = useContext(Scroller)
  const place = useRef<HTMLDivElement>(null)
  // `start` is the record whose row comes first in the document.
  const [{ first, count, start }, setShown] = useState({ first: 0, count: 12, start: 0 })
  const { length } = data
  useEffect(() => {
    const [box, rows] = [scroller.current, place.current]
    if (!box || !rows || !length) return
    let [height, above, seen] = [0, 0, 0]
    let [coming, resting]: (ReturnType<typeof setTimeout> | undefined)[] = []
    // Not in the frame that moves the list: the rows beyond its ends last until the next one.
    const lookSoon = () => {
      coming ??= setTimeout(look)
    }
    const look = () => {
      coming = undefined
      if (!height) return
      const count = Math.min(length, seen + 2 * beyond)
      const first = Math.max(0, Math.min(Math.floor((box.scrollTop - above) / height) - beyond, length - count))
      setShown((old) => {
        if (old.first === first && old.count === count) return old
        return { first, count, start: old.count === count ? old.start : first }
      })
      clearTimeout(resting)
      resting = setTimeout(rest, 200)
    }
    // A screen reader goes by the order in the document. Rows that change places there lose the finger on them.
    const rest = () => {
      if (isTouched()) resting = setTimeout(rest, 200)
      else setShown((old) => (old.start === old.first ? old : { ...old, start: old.first }))
    }
    const measured = new ResizeObserver(() => {
      height = rows.offsetHeight / length
      above = rows.offsetTop
      seen = height && Math.ceil(box.clientHeight / height) + 1
      look()
    })
    measured.observe(box)
    measured.observe(rows)
    box.addEventListener('scroll', lookSoon, { passive: true })
    return () => {
      clearTimeout(coming)
      clearTimeout(resting)
      measured.disconnect()
      box.removeEventListener('scroll', lookSoon)
    }
  }, [scroller, length])
  return (
    <div ref={place} className="relative" style={{ height: inDesign(length * rowHeight) }}>
      {Array.from({ length: count }, (_, nth) => {
        const slot = (start + nth) % count
        const index = first + ((slot - (first % count) + count) % count)
        const record = data[index]
        return (
          record !== undefined && (
            <Row key={slot} record={record} index={index} rowHeight={rowHeight}>
              {children as (record: Named) => ReactElement}
            </Row>
          )
        )
      })}
    </div>
  )
})
