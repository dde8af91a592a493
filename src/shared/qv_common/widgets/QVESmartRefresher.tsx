import { useDrag } from '@use-gesture/react'
import { observer } from 'mobx-react-lite'
import { wait } from 'platform/timer'
import { createContext, type ReactNode, type RefObject, useRef, useState } from 'react'
import { LastRefresh } from './LastRefresh'
import { LoadingFooter, LoadLine, type LoadState } from './LoadingFooter'
import { LoadingHeader, type RefreshState } from './LoadingHeader'

/** The box that scrolls, for the windowed rows inside it. */
export const Scroller = createContext<RefObject<HTMLDivElement | null>>({ current: null })

/** How far the content must come down to refresh, and where it waits meanwhile. */
const height = 60
/** How far it must be pulled past its end to lead on. */
const past = 100

interface Props {
  /** Both end when the answer is there, with `false` after a failure. */
  onRefresh?: () => Promise<unknown>
  onLoading?: () => Promise<unknown>
  /** Whether a next page may exist. Without it the list has no pages. */
  hasMore?: boolean
  /** Where a list without pages leads when it is pulled past its end. */
  onPullUp?: () => void
  className?: string
  children: ReactNode
}

/** A scrolling box that is pulled down to refresh, and that loads more, or leads on, at its end. */
export const QVESmartRefresher = observer(function QVESmartRefresher(props: Props) {
  const { onRefresh, onLoading, hasMore, onPullUp, className = 'h-full', children } = props
  const scroller = useRef<HTMLDivElement>(null)
  const content = useRef<HTMLDivElement>(null)
  const end = useRef<HTMLDivElement>(null)
  const [state, setState] = useState<RefreshState>('idle')
  const [endState, setEndState] = useState<LoadState>('idle')

  const moveTo = (y: number, smoothly: boolean) => {
    const style = content.current?.style
    if (!style) return
    style.transition = smoothly ? 'transform 250ms cubic-bezier(0.2, 0.8, 0.2, 1)' : ''
    style.transform = y ? `translateY(${y}px)` : ''
    style.setProperty('--pulled', String(Math.min(1, y / height)))
  }

  const refresh = async () => {
    setState('refreshing')
    moveTo(height, true)
    const done = await onRefresh?.().catch(() => false)
    if (done !== false) LastRefresh.now()
    setState(done === false ? 'failed' : 'completed')
    await wait(500)
    moveTo(0, true)
    await wait(250)
    setState('idle')
  }

  const raiseTo = (y: number, smoothly: boolean) => {
    if (!scroller.current || !end.current) return
    end.current.style.transition = smoothly ? 'height 250ms' : ''
    end.current.style.height = `${y}px`
    if (!smoothly) scroller.current.scrollTop = scroller.current.scrollHeight
  }

  const leadOn = async () => {
    setEndState('loading')
    await wait(500)
    onPullUp?.()
    raiseTo(0, true)
    setEndState('idle')
  }

  const pulls = {
    down: {
      reach: height,
      move: moveTo,
      show: (isFar: boolean) => setState(isFar ? 'canRefresh' : 'idle'),
      go: refresh,
    },
    up: {
      reach: past,
      move: raiseTo,
      show: (isFar: boolean) => setEndState(isFar ? 'canLoad' : 'idle'),
      go: leadOn,
    },
  }

  /** Down from the beginning or up from the end; nothing while there is something to scroll. */
  const wayOf = (y: number): keyof typeof pulls | undefined => {
    const { scrollTop = 0, clientHeight = 0, scrollHeight = 0 } = scroller.current ?? {}
    if (y > 0) return onRefresh && scrollTop <= 0 ? 'down' : undefined
    return onPullUp && scrollTop + clientHeight >= scrollHeight - 1 ? 'up' : undefined
  }

  useDrag(
    ({ first, last, canceled, movement: [, y], event, memo, cancel }) => {
      const way: ReturnType<typeof wayOf> = first ? wayOf(y) : memo
      // Something inside may take the finger for itself, also after a while: a chart that is pointed at or zoomed.
      if (!way || (event.defaultPrevented && !last)) {
        cancel()
        return way
      }
      // Or the browser takes the finger's way for its own scrolling.
      if (event.cancelable) event.preventDefault()
      const { reach, move, show, go } = pulls[way]
      const finger = Math.max(0, way === 'down' ? y : -y)
      const pulled = finger / (1.6 + finger / 400)
      const isFar = pulled > reach
      if (!last) {
        move(pulled, false)
        show(isFar)
      } else if (isFar && !canceled) void go()
      else {
        move(0, true)
        show(false)
      }
      return way
    },
    {
      target: scroller,
      enabled: !!(onRefresh || onPullUp) && (state === 'idle' || state === 'canRefresh') && endState !== 'loading',
      axis: 'y',
      pointer: { touch: true },
      eventOptions: { passive: false },
    },
  )

  return (
    <Scroller value={scroller}>
      <div ref={scroller} className={`overflow-y-auto overflow-x-hidden overscroll-y-contain ${className}`}>
        <div ref={content} className="relative min-h-full">
          {onRefresh && <LoadingHeader state={state} />}
          {children}
          {onLoading && hasMore !== undefined && (
            <LoadingFooter scroller={scroller} hasMore={hasMore} onLoading={onLoading} />
          )}
          {onPullUp && (
            <div
              ref={end}
              aria-hidden="true"
              className="flex h-0 items-center justify-center gap-8 overflow-hidden text-12 text-gray01"
            >
              <LoadLine state={endState} />
            </div>
          )}
        </div>
      </div>
    </Scroller>
  )
})
