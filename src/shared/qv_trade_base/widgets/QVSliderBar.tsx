import { observer } from 'mobx-react-lite'
import { lightHaptic } from 'platform/device'
import { type PointerEvent, useRef, useState } from 'react'
import { centredAt } from './centredAt'

interface Props {
  label: string
  value: number
  onChange: (value: number) => void
  min?: number
  max?: number
  /** Between two values. */
  step?: number
  /** Between two marks. */
  interval?: number
  /** Writes a value, in the bubble over a finger and under the marks. */
  format?: (value: number) => string
  /** A text under each mark. */
  showLabels?: boolean
}

/** A slider with marks. A tap beside a mark means the mark; a finger that only scrolls the page changes nothing. */
export const QVSliderBar = observer(function QVSliderBar(props: Props) {
  const { label, value, onChange, min = 0, max = 100, step = 1, interval = 25, showLabels } = props
  const { format = (value) => `${Math.trunc(value)}%` } = props
  const [isDragged, setIsDragged] = useState(false)
  const start = useRef<number>(undefined)
  const track = useRef<HTMLDivElement>(null)

  const size = max - min
  const share = size ? Math.min(1, Math.max(0, (value - min) / size)) : 0
  const marks = size ? Array.from({ length: Math.floor(size / interval + 1e-9) + 1 }, (_, at) => at * interval) : []

  const change = (next: number) => {
    if (next === value) return
    if (Math.abs(next - value) >= step) lightHaptic()
    onChange(next)
  }
  const valueAt = ({ clientX }: PointerEvent, isTap = false) => {
    const { left, width } = (track.current as HTMLElement).getBoundingClientRect()
    const distance = size * Math.min(1, Math.max(0, (clientX - left) / width))
    const mark = marks.find((mark) => Math.abs(mark - distance) < size * 0.04)
    return min + (isTap && mark !== undefined ? mark : Math.round(distance / step) * step)
  }
  const end = () => {
    start.current = undefined
    setIsDragged(false)
  }
  return (
    <div
      className={`relative touch-pan-y px-7 ${showLabels ? 'pb-20' : ''}`}
      onPointerDown={(event) => {
        if (!size) return
        start.current = event.clientX
        event.currentTarget.setPointerCapture(event.pointerId)
      }}
      onPointerMove={(event) => {
        if (start.current === undefined || (!isDragged && Math.abs(event.clientX - start.current) < 4)) return
        setIsDragged(true)
        change(valueAt(event))
      }}
      onPointerUp={(event) => {
        if (start.current !== undefined) change(valueAt(event, !isDragged))
        end()
      }}
      onPointerCancel={end}
    >
      <input
        type="range"
        aria-label={label}
        aria-valuetext={format(value)}
        disabled={!size}
        min={min}
        max={max}
        step={step}
        value={value}
        onChange={({ target }) => change(Number(target.value))}
        className="peer pointer-events-none absolute inset-0 opacity-0"
      />
      <div
        ref={track}
        className="relative flex h-21 items-center after:absolute after:-inset-x-7 after:-inset-y-10 peer-focus-visible:outline-1 peer-focus-visible:outline-gray02"
      >
        <div className="h-2 w-full bg-dark05">
          <div className="h-full bg-red" style={{ width: `${100 * share}%` }} />
        </div>
        {marks.map((mark) => {
          const isPassed = min + mark <= value
          return (
            <i
              key={mark}
              className={`absolute h-10 w-6 -translate-x-1/2 rounded-3 border ${isPassed ? 'border-red bg-red' : 'border-dark05 bg-dark03'}`}
              style={{ left: `${(100 * mark) / size}%` }}
            >
              {showLabels && (
                <span
                  className={`absolute top-18 left-1/2 -translate-x-1/2 text-12 not-italic ${isPassed ? 'text-white01' : 'text-gray02'}`}
                >
                  {format(min + mark)}
                </span>
              )}
            </i>
          )
        })}
        <i
          className="absolute flex h-21 w-14 -translate-x-1/2 items-center justify-center gap-1 rounded-6 border border-gray02 bg-dark03 *:h-8 *:w-1 *:bg-gray02"
          style={{ left: `${100 * share}%` }}
        >
          <b />
          <b />
          <b />
        </i>
        {isDragged && (
          <div className="pointer-events-none absolute bottom-28 z-1 min-w-max text-center" style={centredAt(share)}>
            <span className="inline-block origin-bottom rounded-2 bg-dark05 px-6 py-4 text-12 text-white01 leading-none transition-transform duration-150 starting:scale-0">
              {format(value)}
            </span>
          </div>
        )}
      </div>
    </div>
  )
})
