import { reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { closeKeyboard, closeKeyboardOnDrag } from 'platform/keyboard'
import { isCalm } from 'platform/Route'
import { Children, type ReactNode, type RefObject, useLayoutEffect, useRef, useState } from 'react'
import type { TabController } from './TabController'
import { TabAround, titleId } from './tabStrip'

interface Props {
  tabs: TabController
  /** A page a tab, in their order. */
  children: ReactNode
  className?: string
  /** They are all there from the start, and those beside the one shown can be read, too. */
  areCards?: boolean
}

/**
 * The pages of tabs, swiped between. Each is made when it is first seen, and kept. A swipe past the last one moves the
 * tabs around these, if there are any.
 */
export const CommonTabBarView = observer(function CommonTabBarView({ className = 'min-h-0 flex-1', ...pages }: Props) {
  const box = useRef<HTMLDivElement>(null)
  return <Pages {...pages} box={box} className={className} pageClass="h-full overflow-y-auto" />
})

/** Such pages inside a page that scrolls: as high as the one shown. */
export const FlexibleTabBarView = observer(function FlexibleTabBarView({ className = '', ...pages }: Props) {
  const box = useRef<HTMLDivElement>(null)
  const { tabs } = pages
  useLayoutEffect(() => {
    const watcher = new ResizeObserver(([entry]) => {
      const height = entry?.borderBoxSize[0]?.blockSize
      if (box.current && height !== undefined) box.current.style.height = `${height}px`
    })
    const watch = (index: number) => {
      watcher.disconnect()
      const page = box.current?.children[index]
      if (page) watcher.observe(page)
    }
    const end = reaction(() => tabs.index, watch, { fireImmediately: true })
    return () => {
      end()
      watcher.disconnect()
    }
  }, [tabs])
  return (
    <Pages
      {...pages}
      box={box}
      className={`items-start transition-[height] duration-100 ease-in-out ${className}`}
      // Nobody can scroll to a page without height, and an empty one would show the page beside it.
      pageClass="min-h-px"
    />
  )
})

interface PagesProps extends Props {
  box: RefObject<HTMLDivElement | null>
  pageClass: string
}

const Pages = observer(function Pages({ tabs, box, className, pageClass, areCards, children }: PagesProps) {
  const [seen, setSeen] = useState<readonly number[]>([tabs.index])
  const see = (...indexes: number[]) =>
    setSeen((before) => (indexes.every((index) => before.includes(index)) ? before : [...before, ...indexes]))
  const slide = useRef<Slide>(undefined)
  const takeOver = () => {
    slide.current?.end()
    slide.current = undefined
  }

  useLayoutEffect(() => {
    const pages = box.current
    if (!pages) return
    const place = () => pages.scrollTo({ left: tabs.index * pages.clientWidth, behavior: 'instant' })
    // The strip has turned to another tab if there was none at this place.
    see(tabs.index)
    const end = reaction(
      () => tabs.index,
      (index) => {
        closeKeyboard()
        see(index)
        const from = Math.round(pages.scrollLeft / pages.clientWidth)
        if (from === index) return
        takeOver()
        // Before iOS 17.4 a covered page slides, too.
        if ((pages.checkVisibility?.() ?? true) && !isCalm()) slide.current = startSlide(pages, from, index)
        else place()
      },
    )
    // Also when the client comes back from a page that covered it, since what is not drawn forgets its place.
    let width = 0
    const watcher = new ResizeObserver(() => {
      // The keyboard, which closes at a tap on a title, changes the height only.
      if (slide.current && pages.clientWidth === width) return
      width = pages.clientWidth
      takeOver()
      place()
    })
    watcher.observe(pages)
    return () => {
      end()
      watcher.disconnect()
    }
  }, [tabs, box])

  const onScroll = () => {
    const { scrollLeft = 0, clientWidth = 0 } = box.current ?? {}
    if (!clientWidth) return
    const position = scrollLeft / clientWidth
    if (slide.current) {
      if (Math.abs(position - slide.current.to) > 0.01) return
      takeOver()
    }
    see(Math.floor(position), Math.ceil(position))
    tabs.position = position
    tabs.index = Math.round(position)
  }
  return (
    <div
      ref={box}
      className={`relative flex snap-x snap-mandatory overflow-x-auto overflow-y-hidden [scrollbar-width:none] ${className}`}
      onScroll={onScroll}
      onTouchStart={takeOver}
      onWheel={takeOver}
      onTouchMove={closeKeyboardOnDrag}
    >
      {Children.toArray(children).map((page, index) => (
        <Panel key={index} tabs={tabs} index={index} className={pageClass} areCards={areCards}>
          {(areCards || seen.includes(index)) && page}
        </Panel>
      ))}
    </div>
  )
})

interface PanelProps extends Props {
  index: number
}

const Panel = observer(({ tabs, index, className, areCards, children }: PanelProps) => {
  const title = titleId(tabs, index)
  const panel = { role: 'tabpanel', 'aria-labelledby': title, inert: index !== tabs.index }
  return (
    <div {...(!areCards && panel)} className={`w-full shrink-0 snap-start snap-always ${className}`}>
      {areCards ? children : <TabAround value={title}>{children}</TabAround>}
    </div>
  )
})

interface Slide {
  to: number
  end: () => void
}

/** Slides to another page. One that is further away comes in beside the page left, without those between. */
function startSlide(box: HTMLElement, from: number, to: number): Slide {
  const beside = to - Math.sign(to - from)
  const leaving = box.children[from]
  const between = box.children[beside]
  if (beside !== from && leaving instanceof HTMLElement && between instanceof HTMLElement) {
    leaving.style.transform = `translateX(${(beside - from) * 100}%)`
    between.style.visibility = 'hidden'
    box.scrollTo({ left: beside * box.clientWidth, behavior: 'instant' })
  }
  box.scrollTo({ left: to * box.clientWidth, behavior: 'smooth' })
  return {
    to,
    end: () => {
      for (const page of [leaving, between]) if (page instanceof HTMLElement) page.removeAttribute('style')
    },
  }
}
