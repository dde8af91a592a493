import type { Navigator } from './Navigator'
import type { Route } from './Route'

type Point = [x: number, y: number]

const edge = 20

/** The way a finger takes a page away: from the left edge, a sheet down, a side panel back to the left. */
function wayOut({ entrance, isPage, options }: Route): Point | undefined {
  if (options.staysOnBack) return
  if (isPage) return entrance === 'slide' ? [1, 0] : undefined
  if (options.dismissible === false) return
  if (entrance === 'up') return [0, 1]
  if (entrance === 'left') return [-1, 0]
}

/** Whether something between the finger and the page takes the drag for itself: a list not at its start, a wheel. */
function isTaken(target: EventTarget | null, page: HTMLElement, [right, down]: Point): boolean {
  for (let at = target as Element | null; at && at !== page; at = at.parentElement) {
    if (down && at.scrollTop > 0) return true
    if (right && at.scrollLeft + at.clientWidth < at.scrollWidth - 1 && getComputedStyle(at).overflowX !== 'visible')
      return true
    if (at instanceof HTMLInputElement || getComputedStyle(at).touchAction === 'none') return true
  }
  return false
}

/**
 * Lets a finger drag the page out. It listens to touches, not to pointers: only they can keep a scroller under the
 * finger from taking the drag, and only at its first move.
 */
export function dragAway(navigator: Navigator, route: Route, page: HTMLElement): () => void {
  const way = wayOut(route)
  if (!way) return () => {}
  const listening = new AbortController()
  const { signal } = listening
  let start: { at: Point; time: number; length: number; drags: boolean } | undefined
  let out = 0

  const point = ({ touches: [touch] }: TouchEvent): Point => [touch?.clientX ?? 0, touch?.clientY ?? 0]
  const end = (event: TouchEvent) => {
    const { drags, time = 0 } = start ?? {}
    start = undefined
    if (!drags) return
    const fast = out > 0.05 && out / (event.timeStamp - time) > 0.001
    if (event.type === 'touchend' && (out > 0.4 || fast) && !route.stays?.()) navigator.close(route)
    else route.stay()
  }

  page.addEventListener(
    'touchstart',
    (event) => {
      const at = point(event)
      const isTop = navigator.canPop && navigator.stack.at(-1) === route
      if (!isTop || event.touches.length > 1) return end(event)
      if (route.isPage ? at[0] > edge : isTaken(event.target, page, way)) return
      const sheet = route.isPage ? page : (page.firstElementChild ?? page)
      start = { at, time: event.timeStamp, length: way[0] ? sheet.clientWidth : sheet.clientHeight, drags: false }
    },
    { passive: true, signal },
  )
  page.addEventListener(
    'touchmove',
    (event) => {
      if (!start || event.defaultPrevented || !event.cancelable) return
      const [x, y] = point(event)
      const moved: Point = [x - start.at[0], y - start.at[1]]
      const along = moved[0] * way[0] + moved[1] * way[1]
      const across = Math.abs(way[0] ? moved[1] : moved[0])
      if (!start.drags && along <= across) {
        if (along || across) start = undefined
        return
      }
      event.preventDefault()
      start.drags = true
      out = along / start.length
      route.drag(out)
    },
    { passive: false, signal },
  )
  page.addEventListener('touchend', end, { signal })
  page.addEventListener('touchcancel', end, { signal })
  return () => listening.abort()
}
