import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef } from 'react'
import { Adapt } from '../utils/Adapt'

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
      const part = room.getBoundingClientRect().width / text.getBoundingClientRect().width
      if (part >= 1) return
      const least = Adapt.px(minFontSize) / Number.parseFloat(getComputedStyle(text).fontSize)
      text.style.fontSize = `${Math.max(least, part * 0.99)}em`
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
