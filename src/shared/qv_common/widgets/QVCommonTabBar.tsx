import { autorun } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useContext, useLayoutEffect, useRef } from 'react'
import type { TabController } from './TabController'
import { moveByKeys, TabAround, tabsOf, titleProps, useTitles } from './tabStrip'

/** A line under the chosen title, or a filled background behind it for tabs inside tabs. */
type IndicatorType = 'line' | 'wrap'

const looks = {
  line: { strip: 'default:text-16', tab: 'h-44', title: '' },
  wrap: { strip: 'default:text-14', tab: 'h-40', title: 'rounded-4 px-8 py-4' },
}

interface Props {
  tabs: TabController
  /** The titles. */
  data: readonly string[]
  /** What a screen reader calls the strip, where a page has several. Inside a tab it is called like that. */
  label?: string
  type?: IndicatorType
  /** The tabs share the width equally; otherwise the strip scrolls. */
  fixed?: boolean
  className?: string
}

/** The titles of tabs, moved through by arrow keys too. */
export const QVCommonTabBar = observer(function QVCommonTabBar(props: Props) {
  const { tabs, data, label, type = 'line', fixed = false, className = '' } = props
  const around = useContext(TabAround)
  const strip = useRef<HTMLDivElement>(null)
  const line = useRef<HTMLSpanElement>(null)
  const look = looks[type]
  useTitles(strip, tabs, data)
  const titles = data.join()
  useLayoutEffect(
    () => (strip.current ? followTabs(strip.current, line.current, tabs) : undefined),
    // Other titles are other elements, whose sizes have to be watched.
    [tabs, titles],
  )

  return (
    <div
      ref={strip}
      role="tablist"
      aria-label={label}
      aria-labelledby={label ? undefined : around}
      className={`relative flex min-w-0 overflow-x-auto overscroll-x-contain [scrollbar-width:none] ${look.strip} ${fixed ? '' : 'default:px-6'} ${className}`}
      onKeyDown={moveByKeys(tabs)}
    >
      {data.map((title, index) => (
        <button
          key={title}
          {...titleProps(tabs, index)}
          className={`flex items-center justify-center whitespace-nowrap font-medium ${look.tab} ${
            fixed ? 'min-w-0 flex-1 px-4' : 'shrink-0 px-10'
          } ${index === tabs.index ? 'text-white01' : 'text-gray02'}`}
        >
          <span className={`truncate ${look.title} ${type === 'wrap' && index === tabs.index ? 'bg-dark05' : ''}`}>
            {title}
          </span>
        </button>
      ))}
      {type === 'line' && <span ref={line} className="absolute bottom-0 left-0 h-3 w-24 rounded-2 bg-main" />}
    </div>
  )
})

/** Keeps the line under the pages' place, and the chosen title in sight. */
function followTabs(strip: HTMLElement, line: HTMLElement | null, tabs: TabController): () => void {
  const middle = (index: number) => {
    const tab = tabsOf(strip)[index]
    return tab ? tab.offsetLeft + tab.offsetWidth / 2 : 0
  }
  let last = tabs.position
  const moveLine = (position: number) => {
    if (!line) return
    const before = Math.floor(position)
    const x = middle(before) + (middle(Math.ceil(position)) - middle(before)) * (position - before)
    // After a tap the line glides; under a finger it keeps up.
    line.style.transition = Math.abs(position - last) > 0.5 ? 'transform 250ms ease-out' : ''
    line.style.transform = `translateX(${x - line.offsetWidth / 2}px)`
    last = position
  }
  const ends = [
    autorun(() => moveLine(tabs.position)),
    autorun(() => strip.scrollTo({ left: middle(tabs.index) - strip.clientWidth / 2, behavior: 'smooth' })),
  ]
  const watcher = new ResizeObserver(() => moveLine(tabs.position))
  for (const tab of [strip, ...tabsOf(strip)]) watcher.observe(tab)
  return () => {
    for (const end of ends) end()
    watcher.disconnect()
  }
}
