import { observer } from 'mobx-react-lite'
import { DoubleTap } from 'qv_common/utils/DoubleTap'
import { useState } from 'react'
import { images } from '../assets/images'
import { tradeLocalized } from '../common/tradeLocalized'

const Arrow = images['icon_arrow_down.png']
const Info = images['icon_info.png']

interface Props {
  title: string
  /** Shows the choice and ends with it: so long the arrow points up. Without it the box only tells what holds. */
  onTap?: () => unknown
  /** Only a double tap opens the choice. */
  isDoubleTap?: boolean
  /** Explains the present choice; without it there is no info icon. */
  infoOnTap?: () => void
  className?: string
}

/** A box of an order form that shows a choice and opens it. */
export const QVTransactionSpinner = observer(function QVTransactionSpinner(props: Props) {
  const { title, onTap, isDoubleTap, infoOnTap, className = '' } = props
  const [isOpen, setIsOpen] = useState(false)
  const [taps] = useState(() => new DoubleTap())
  const open = async (tap: { timeStamp: number }) => {
    if (isDoubleTap && !taps.isSecond(tap)) return
    setIsOpen(true)
    try {
      await onTap?.()
    } finally {
      setIsOpen(false)
    }
  }
  return (
    <div className={`relative rounded-3 bg-dark03 text-gray02 default:h-28 ${className}`}>
      <button
        type="button"
        disabled={!onTap}
        aria-haspopup="dialog"
        aria-expanded={isOpen}
        className="flex size-full items-center justify-center px-24 text-12 text-white01 after:absolute after:inset-x-0 after:-inset-y-3"
        onClick={open}
      >
        <span className="truncate">{title}</span>
        {onTap && (
          <Arrow
            className={`absolute right-5 size-16 text-gray02 transition-transform duration-200 ease-linear ${isOpen ? 'rotate-180' : ''}`}
          />
        )}
      </button>
      {infoOnTap && (
        <button
          type="button"
          aria-label={`${tradeLocalized('说明')} ${title}`}
          className="absolute -inset-y-3 left-0 w-32 pl-5"
          onClick={infoOnTap}
        >
          <Info className="size-16" />
        </button>
      )}
    </div>
  )
})
