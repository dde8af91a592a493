import { observer } from 'mobx-react-lite'
import { type PointerEvent, useRef, useState } from 'react'

/** Nine points, numbered down the columns, in a square of 300. */
const points = Array.from({ length: 9 }, (_, index) => ({
  index: String(index),
  x: 50 + 100 * Math.floor(index / 3),
  y: 50 + 100 * (index % 3),
}))
type Place = { x: number; y: number }

const hitRadius = 25
/** How far a finger moves at least, to be more than a tap. */
const slop = 10

/** The point under a finger. */
export const pointAt = (finger: Place): string | undefined =>
  points.find(({ x, y }) => Math.abs(x - finger.x) < hitRadius && Math.abs(y - finger.y) < hitRadius)?.index

/** What one finger draws, from touching the pad to leaving it. */
export class Stroke {
  pattern = ''
  isTap = true

  constructor(private readonly start: Place) {}

  /** Tells whether a point has joined. */
  moveTo(finger: Place): boolean {
    const before = this.pattern
    if (this.isTap) {
      if (Math.hypot(finger.x - this.start.x, finger.y - this.start.y) < slop) return false
      this.isTap = false
      this.#join(this.start)
    }
    this.#join(finger)
    return this.pattern !== before
  }

  #join(finger: Place): void {
    const point = pointAt(finger)
    if (point !== undefined && !this.pattern.includes(point)) this.pattern += point
  }
}

interface Props {
  /** With the pattern so far ("0125"), each time that a point joins. */
  selectedCallback?: (pattern: string) => void
  successCallback: (pattern: string) => void
  /** The stroke had fewer than four points. */
  failCallback?: () => void
}

/** In the square of 300; what is above or below it counts as its edge. */
function placeOf({ currentTarget, clientX, clientY }: PointerEvent<SVGSVGElement>): Place {
  const { left, top, width } = currentTarget.getBoundingClientRect()
  const scale = 300 / width
  return { x: (clientX - left) * scale, y: Math.min(300, Math.max(0, (clientY - top) * scale)) }
}

/** A pad of points that one stroke of the finger joins to a pattern. */
export const GesturePassword = observer(function GesturePassword(props: Props) {
  const [pattern, setPattern] = useState('')
  const line = useRef<SVGLineElement>(null)
  const stroke = useRef<Stroke>(undefined)

  const follow = (event: PointerEvent<SVGSVGElement>) => {
    const finger = placeOf(event)
    line.current?.setAttribute('x2', String(finger.x))
    line.current?.setAttribute('y2', String(finger.y))
    if (!stroke.current?.moveTo(finger)) return
    setPattern(stroke.current.pattern)
    props.selectedCallback?.(stroke.current.pattern)
  }
  const end = () => {
    const drawn = stroke.current
    stroke.current = undefined
    setPattern('')
    if (!drawn || drawn.isTap) return
    if (drawn.pattern.length >= 4) props.successCallback(drawn.pattern)
    else props.failCallback?.()
  }
  const joined = [...pattern].flatMap((index) => points[Number(index)] ?? [])
  const last = joined.at(-1)
  return (
    <svg
      viewBox="0 0 300 300"
      aria-hidden="true"
      className="size-300 touch-none text-red"
      onPointerDown={(event) => {
        if (stroke.current) return
        event.currentTarget.setPointerCapture(event.pointerId)
        stroke.current = new Stroke(placeOf(event))
      }}
      onPointerMove={(event) => event.currentTarget.hasPointerCapture(event.pointerId) && follow(event)}
      onLostPointerCapture={end}
    >
      {points.map(({ index, x, y }) => (
        <g key={index} className={pattern.includes(index) ? '' : 'text-gray02'}>
          {pattern.includes(index) && <circle cx={x} cy={y} r="22" fill="currentColor" opacity="0.4" />}
          <circle cx={x} cy={y} r="8" fill="currentColor" />
        </g>
      ))}
      {last && (
        <g stroke="currentColor" strokeWidth="4" strokeLinecap="round" strokeLinejoin="round" fill="none">
          <polyline points={joined.map(({ x, y }) => `${x},${y}`).join(' ')} />
          <line ref={line} x1={last.x} y1={last.y} x2={last.x} y2={last.y} />
        </g>
      )}
    </svg>
  )
})

/** A small picture of a pattern. */
export const MiniGesturePassword = observer(({ pattern }: { pattern: string }) => (
  <svg viewBox="0 0 300 300" aria-hidden="true" className="size-60 text-red">
    {points.map(({ index, x, y }) =>
      pattern.includes(index) ? (
        <circle key={index} cx={x} cy={y} r="30" fill="currentColor" />
      ) : (
        <circle key={index} cx={x} cy={y} r="30" fill="none" strokeWidth="5" className="stroke-gray02" />
      ),
    )}
  </svg>
))
