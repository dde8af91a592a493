import type { Page } from '@playwright/test'

type Tabs = 'financeHome' | 'tradingTab'

/** Adds a tab that waits until the exchange offers it. */
const offer = (page: Page, tabs: Tabs, kind: 'lever' | 'management' | 'quantitative' | 'pledge') =>
  page.evaluate(
    async ([tabs, kind]) => {
      const list = (await globalThis.qvDoor?.[tabs]()) as { shown: readonly string[] }
      list.shown = [...list.shown, kind]
    },
    [tabs, kind] as const,
  )

/** Shows a tab of the finance page that waits until the exchange offers it. */
export const offerFinanceTab = (page: Page, kind: 'lever' | 'management' | 'quantitative' | 'pledge') =>
  offer(page, 'financeHome', kind)

/** The same for margin trading. */
export const offerMarginTrading = (page: Page) => offer(page, 'tradingTab', 'lever')
