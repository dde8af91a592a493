import { observer } from 'mobx-react-lite'
import type { QVActionModel } from 'qv_common/dialog/QVActionDialog'
import { showQVEDialog } from 'qv_common/navigator/QVNavigator'
import { useEffect, useState } from 'react'

interface Props<T> {
  /** What was tapped. */
  box: Element
  items: readonly QVActionModel<T>[]
  selected: T
  onChoice: (identify: T) => void
}

/** Where the list stands in the window. */
function under(box: Element) {
  const { left, bottom, width } = box.getBoundingClientRect()
  const room = box.closest('[data-route]')?.getBoundingClientRect()
  return { left: left - (room?.left ?? 0), top: bottom - (room?.top ?? 0) + 1, width }
}

const TypeList = observer(<T,>({ box, items, selected, onChoice }: Props<T>) => {
  const [place, setPlace] = useState(() => under(box))
  useEffect(() => {
    // The keyboard closes when the list opens, and the sheet moves down.
    const follow = new ResizeObserver(() => setPlace(under(box)))
    follow.observe(box.closest('[data-route]') ?? box)
    return () => follow.disconnect()
  }, [box])
  return (
    <ul className="absolute overflow-hidden rounded-4 border border-dark05 bg-dark03 text-14 shadow-lg" style={place}>
      {items.map(({ identify, text }) => (
        <li key={text}>
          <button
            type="button"
            aria-current={identify === selected}
            className={`min-h-38 w-full px-10 py-8 text-left leading-tight active:bg-dark04 active:opacity-100 ${identify === selected ? 'text-red' : 'text-white01'}`}
            onClick={() => onChoice(identify)}
          >
            {text}
          </button>
        </li>
      ))}
    </ul>
  )
})

/** A short list under a box, as wide as it. It ends with the item tapped, or with nothing. */
export const showTypeDialog = <T,>(box: Element, items: readonly QVActionModel<T>[], selected: T) =>
  showQVEDialog<T>(
    'TypeDialog',
    (close) => <TypeList box={box} items={items} selected={selected} onChoice={(identify) => close(identify as T)} />,
    { barrierColor: 'transparent' },
  )
