import { observer } from 'mobx-react-lite'
import { wait } from 'platform/timer'
import { useState } from 'react'
import { images } from '../assets/images'

const Arrow = images['icon_arrow_bottom.png']

interface Props {
  title: string
  /** Shows the picker and ends with it: so long the arrow points up. */
  onTap?: () => unknown
  className?: string
}

/** A label with an arrow that opens a picker. */
export const QVCommonSpinner = observer(function QVCommonSpinner({ title, onTap, className = '' }: Props) {
  const [halfTurns, setHalfTurns] = useState(0)
  const open = async () => {
    setHalfTurns((turns) => turns + 1)
    try {
      await Promise.all([onTap?.(), wait(300)])
    } finally {
      setHalfTurns((turns) => turns + 1)
    }
  }
  return (
    <button
      type="button"
      aria-haspopup="dialog"
      aria-expanded={halfTurns % 2 === 1}
      className={`flex min-w-0 items-center gap-2 font-medium text-14 text-gray02 default:h-40 ${className}`}
      onClick={open}
    >
      <span className="truncate">{title}</span>
      <Arrow
        className="size-16 shrink-0 transition-transform duration-200 ease-linear"
        style={{ transform: `rotate(${-180 * halfTurns}deg)` }}
      />
    </button>
  )
})
