import { observer } from 'mobx-react-lite'
import { type ReactNode, useLayoutEffect, useRef } from 'react'

interface Props {
  /** From 0 to 1; more counts as full. */
  progress: number
  /** In percent of the ring's size. */
  lineWidth?: number
  /** Whether the arc grows when the ring appears. */
  animate?: boolean
  /** The size, and the arc's colour as the text's: `size-36 text-up`. */
  className?: string
  /** In the middle. */
  children?: ReactNode
}

/** How much of an order is filled, as a ring. */
export const QVTransactionCircularProgress = observer(function QVTransactionCircularProgress(props: Props) {
  const { progress, lineWidth = 10, animate, className = '', children } = props
  const arc = useRef<SVGCircleElement>(null)
  useLayoutEffect(() => {
    if (animate) arc.current?.animate([{ strokeDasharray: '0 1' }, {}], 500)
  }, [animate])
  const filled = Math.min(1, Math.max(0, progress || 0))
  const circle = { cx: 50, cy: 50, r: 50 - lineWidth / 2, pathLength: 1 }
  return (
    <div className={`relative grid shrink-0 place-items-center default:size-40 ${className}`}>
      <svg
        viewBox="0 0 100 100"
        fill="none"
        strokeWidth={lineWidth}
        className="absolute inset-0 -rotate-90"
        aria-hidden="true"
      >
        <circle {...circle} className="stroke-dark05" />
        {filled > 0 && (
          <circle ref={arc} {...circle} stroke="currentColor" strokeLinecap="round" strokeDasharray={`${filled} 1`} />
        )}
      </svg>
      <span className="relative">{children}</span>
    </div>
  )
})
