/** What fingers, or a mouse, do to a chart. Places count from its left upper corner. */
export interface Movable {
  scroll(distance: number): void
  zoom(scale: number, x: number): void
  /** Points at a place, or at none. */
  press(x?: number, y?: number): void
}

/** A finger that has rested so long points at a bar. */
const rest = 300
/** What is left of a glide's speed after a millisecond. */
const slowing = 0.9975

const between = ([a, b]: TouchList) =>
  a && b ? Math.max(1, Math.hypot(a.clientX - b.clientX, a.clientY - b.clientY)) : 1

/**
 * One finger scrolls the chart and lets it glide on, two zoom, and one that rests points at a bar until the next touch.
 * A finger that goes up or down at once is left to the page.
 */
export function followFinger(area: HTMLElement, chart: Movable): () => void {
  const listening = new AbortController()
  const { signal } = listening
  let isAtEdge = false
  let doing: 'nothing' | 'scroll' | 'zoom' | 'point' = 'nothing'
  let [x, y, time, speed, apart, wait, frame] = [0, 0, 0, 0, 0, 0, 0]
  /** Lying on a phone that stands, it is as wide there as it is high. */
  const isTurned = ({ width }: DOMRect) => Math.abs(width - area.offsetWidth) > 1
  const place = ({ clientX, clientY }: { clientX: number; clientY: number }): [number, number] => {
    const box = area.getBoundingClientRect()
    return isTurned(box) ? [clientY - box.top, box.right - clientX] : [clientX - box.left, clientY - box.top]
  }
  const stop = () => {
    clearTimeout(wait)
    cancelAnimationFrame(frame)
  }
  const glide = (last: number) => {
    frame = requestAnimationFrame((now) => {
      const passed = Math.min(now - last, 50)
      chart.scroll(speed * passed)
      speed *= slowing ** passed
      if (Math.abs(speed) > 0.03) glide(now)
    })
  }

  const start = ({ touches, timeStamp }: TouchEvent) => {
    stop()
    const [touch] = touches
    if (!touch) return
    ;[x, y] = place(touch)
    isAtEdge = touch.clientX <= 20 && !isTurned(area.getBoundingClientRect())
    time = timeStamp
    speed = 0
    doing = touches.length > 1 ? 'zoom' : 'nothing'
    if (touches.length > 1) apart = between(touches)
    else
      wait = window.setTimeout(() => {
        doing = 'point'
        chart.press(x, y)
      }, rest)
  }
  const move = (event: TouchEvent) => {
    const { touches, timeStamp, cancelable } = event
    const [nowX, nowY] = place(touches[0] as Touch)
    if (doing === 'nothing') {
      // No finger rests quite still.
      if (Math.hypot(nowX - x, nowY - y) < 6) return
      stop()
      // The page has it: it scrolls, or is dragged away from the window's edge.
      if (!cancelable || isAtEdge || Math.abs(nowX - x) <= Math.abs(nowY - y)) return
      doing = 'scroll'
      chart.press()
    }
    event.preventDefault()
    if (doing === 'point') chart.press(nowX, nowY)
    else if (doing === 'zoom') {
      const now = between(touches)
      chart.zoom(now / apart, (nowX + place(touches[1] as Touch)[0]) / 2)
      apart = now
    } else {
      chart.scroll(nowX - x)
      const passed = Math.max(1, timeStamp - time)
      // The last tenth of a second counts.
      speed += ((nowX - x) / passed - speed) * Math.min(1, passed / 50)
      time = timeStamp
      x = nowX
    }
  }
  const end = (event: TouchEvent) => {
    stop()
    if (event.touches.length) return start(event)
    if (doing === 'scroll' && event.timeStamp - time < 100) glide(performance.now())
    else if (doing === 'nothing' && event.type === 'touchend') chart.press()
  }
  area.addEventListener('touchstart', start, { passive: true, signal })
  area.addEventListener('touchmove', move, { passive: false, signal })
  area.addEventListener('touchend', end, { signal })
  area.addEventListener('touchcancel', end, { signal })
  // What is pointed at is left when the page moves on.
  document.addEventListener('scroll', () => chart.press(), { capture: true, passive: true, signal })

  // A mouse points wherever it is, and scrolls with its button held.
  area.addEventListener(
    'pointermove',
    (event) => {
      if (event.pointerType !== 'mouse') return
      if (event.buttons) chart.scroll(event.movementX)
      chart.press(...place(event))
    },
    { signal },
  )
  area.addEventListener('pointerleave', ({ pointerType }) => pointerType === 'mouse' && chart.press(), { signal })
  area.addEventListener(
    'wheel',
    (event) => {
      // Two fingers on a trackpad that part arrive as a wheel with the control key. The page scrolls with the rest.
      if (event.ctrlKey) chart.zoom(Math.exp(-event.deltaY / 100), place(event)[0])
      else if (Math.abs(event.deltaX) > Math.abs(event.deltaY)) chart.scroll(-event.deltaX)
      else return
      event.preventDefault()
    },
    { passive: false, signal },
  )
  return () => {
    stop()
    listening.abort()
  }
}
