import { createContext, type KeyboardEvent, type RefObject, useLayoutEffect } from 'react'
import type { TabController } from './TabController'

/** The id of the title of the tab around a view: a screen reader calls a strip inside it so. */
export const TabAround = createContext<string | undefined>(undefined)

export const titleId = ({ key }: TabController, index: number) => `tab-${key}-${index}`

/** The titles in a strip with the role `tablist`. */
export const tabsOf = (strip: Element | null) => [...(strip?.querySelectorAll<HTMLElement>('[role=tab]') ?? [])]

/** For the strip: the arrow keys choose the next title and take the focus along. */
export const moveByKeys =
  (tabs: TabController) =>
  ({ key, currentTarget }: KeyboardEvent): void => {
    const step = key === 'ArrowRight' ? 1 : key === 'ArrowLeft' ? -1 : 0
    const titles = tabsOf(currentTarget)
    if (!step || !titles.length) return
    const next = (tabs.index + step + titles.length) % titles.length
    tabs.select(next)
    titles[next]?.focus({ preventScroll: true })
  }

/** For a title: only the chosen one is a stop for the Tab key. */
export const titleProps = (tabs: TabController, index: number) =>
  ({
    id: titleId(tabs, index),
    type: 'button',
    role: 'tab',
    'aria-selected': index === tabs.index,
    tabIndex: index === tabs.index ? 0 : -1,
    onClick: () => tabs.select(index),
  }) as const

const fontSizeOf = (element: Element) => Number.parseFloat(getComputedStyle(element).fontSize)

/**
 * For the strip: tells the tabs how many they are, and makes the text of all titles smaller until each fits its tab,
 * down to seven tenths.
 */
export function useTitles(strip: RefObject<HTMLElement | null>, tabs: TabController, titles: readonly string[]): void {
  useLayoutEffect(() => tabs.setLength(titles.length), [tabs, titles.length])
  const text = titles.join()
  useLayoutEffect(() => {
    const box = strip.current
    if (!box) return
    const fit = () => {
      box.style.fontSize = ''
      const labels = tabsOf(box).flatMap((tab) => tab.firstElementChild ?? [])
      const [full = 0, outside = 0] = [box, box.parentElement ?? box].map(fontSizeOf)
      for (let size = full; size > full * 0.7; size -= 0.5) {
        if (!labels.some((label) => label.scrollWidth > label.clientWidth)) return
        box.style.fontSize = `${(size - 0.5) / outside}em`
      }
    }
    const watcher = new ResizeObserver(fit)
    watcher.observe(box)
    return () => watcher.disconnect()
  }, [strip, text])
}
