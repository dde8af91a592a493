import { ArrowUp, CircleAlert, RefreshCw } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { type RefObject, useEffect, useRef, useState } from 'react'
import { commonLocalized } from '../common/commonLocalized'
import { Spinner } from './CommonStatusView'

export type LoadState = 'idle' | 'canLoad' | 'loading' | 'failed'

const looks = {
  idle: [ArrowUp, '上拉加载更多'],
  canLoad: [RefreshCw, '松手即可加载'],
  loading: [Spinner, '正在加载'],
  failed: [CircleAlert, '失败'],
} as const

/** What pulling on does, or is doing. */
export const LoadLine = observer(({ state }: { state: LoadState }) => {
  const [Icon, text] = looks[state]
  return (
    <>
      <Icon className={`size-16 ${state === 'loading' ? 'animate-spin' : ''}`} />
      {commonLocalized(text)}
    </>
  )
})

interface Props {
  scroller: RefObject<HTMLDivElement | null>
  hasMore: boolean
  onLoading: () => Promise<unknown>
}

/** The end of a list. It loads the next page when it comes near, under a finger once that lets go. */
export const LoadingFooter = observer(function LoadingFooter({ scroller, hasMore, onLoading }: Props) {
  const [state, setState] = useState<LoadState>('idle')
  const footer = useRef<HTMLButtonElement>(null)
  const waits = hasMore && (state === 'idle' || state === 'canLoad')

  const load = async () => {
    setState('loading')
    const done = await onLoading().catch(() => false)
    setState(done === false ? 'failed' : 'idle')
  }

  useEffect(() => {
    const box = scroller.current
    if (!waits || !box || !footer.current) return
    let held = false
    let near = false
    const check = () => {
      if (near && !held) void load()
      else setState(near ? 'canLoad' : 'idle')
    }
    const watcher = new IntersectionObserver(
      (entries) => {
        near = entries.at(-1)?.isIntersecting ?? false
        check()
      },
      { root: box, rootMargin: '0px 0px 300px' },
    )
    watcher.observe(footer.current)
    const touch = ({ type }: Event) => {
      held = type === 'touchstart'
      if (!held) check()
    }
    const events = ['touchstart', 'touchend', 'touchcancel']
    for (const event of events) box.addEventListener(event, touch, { passive: true })
    return () => {
      watcher.disconnect()
      for (const event of events) box.removeEventListener(event, touch)
    }
  }, [waits, scroller])

  return (
    <button
      ref={footer}
      type="button"
      disabled={!hasMore || state === 'loading'}
      className="mb-(--foot) flex h-60 w-full items-center justify-center gap-8 text-12 text-gray01"
      onClick={load}
    >
      {hasMore ? (
        <>
          <LoadLine state={state} />
          {state === 'failed' && <span className="text-main">{commonLocalized('status_network_refresh')}</span>}
        </>
      ) : (
        `—— ${commonLocalized('已经到底了')} ——`
      )}
    </button>
  )
})
