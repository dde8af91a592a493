import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef } from 'react'

interface Props {
  children: string
  /** In design pixels. What is too long even so ends in an ellipsis. */
  minFontSize: number
  className?: string
}

/** A text on one line that shrinks until it fits the width it has. */
export const CommonAutoSizeText = observer(function CommonAutoSizeText({
  children,
  minFontSize,
  className = '',
}: Props) {
  const line = useRef<HTMLSpanElement>(null)
  useLayoutEffect(() => {
    const { current: room } = line
    const text = room?.firstElementChild as HTMLElement | null
    if (!room || !text) return
    const fit = () => {
      if (text.style.fontSize) text.style.fontSize = ''
      const { clientWidth, scrollWidth } = room
      if (scrollWidth <= clientWidth) return
      const size = (Number.parseFloat(getComputedStyle(text).fontSize) * clientWidth) / scrollWidth
      text.style.fontSize = `max(${minFontSize} * var(--spacing), ${Math.floor(size * 2) / 2}px)`
    }
    // It measures first before the first frame, when the layout is done anyway.
    const watcher = new ResizeObserver(fit)
    watcher.observe(room)
    return () => watcher.disconnect()
  }, [children, minFontSize])
  return (
    <span ref={line} className={`block min-w-0 truncate ${className}`}>
      <span>{children}</span>
    </span>
  )
})
