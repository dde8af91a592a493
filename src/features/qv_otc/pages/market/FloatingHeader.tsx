import { observer } from 'mobx-react-lite'
import { type ReactNode, type UIEvent, useLayoutEffect, useRef, useState } from 'react'

interface Props {
  header: ReactNode
  /** Whenever this is another one, the head comes back. */
  about: unknown
  children: ReactNode
}

/** What scrolls has the head's place, too, while the user reads on. The first move upwards brings the head back. */
export const FloatingHeader = observer(function FloatingHeader({ header, about, children }: Props) {
  const [isAway, setAway] = useState(false)
  const box = useRef<HTMLDivElement>(null)
  const places = useRef(new WeakMap<Element, number>())
  useLayoutEffect(() => setAway(false), [about])
  const onScroll = ({ target }: UIEvent) => {
    if (!(target instanceof HTMLElement)) return
    const { scrollTop, scrollHeight, clientHeight } = target
    const moved = scrollTop - (places.current.get(target) ?? 0)
    places.current.set(target, scrollTop)
    const height = box.current?.scrollHeight ?? 0
    // Near the end the higher view would move the rows by itself.
    const room = scrollHeight - clientHeight - scrollTop
    if (moved > 0 && scrollTop > height && room > height) setAway(true)
    else if (scrollTop <= 0 ? moved < 0 : moved < -4 && room > 4) setAway(false)
  }
  return (
    <div className="flex min-h-0 flex-1 flex-col" onScrollCapture={onScroll}>
      <div
        className={`grid shrink-0 transition-[grid-template-rows] duration-150 ${isAway ? 'grid-rows-[0fr]' : 'grid-rows-[1fr]'}`}
      >
        <div ref={box} inert={isAway} className="min-h-[env(safe-area-inset-top)] overflow-hidden">
          {header}
        </div>
      </div>
      {children}
    </div>
  )
})
