import { expect, type Page } from '@playwright/test'

/** Adds to the client's list of tabs that holds another one. */
async function offer(page: Page, kind: string, beside: string): Promise<void> {
  const tabs = { kind, beside }
  const isOffered = () =>
    page.evaluate(async ({ kind, beside }) => {
      // The build has named the script and its parts.
      const scripts = performance.getEntriesByType('resource').filter(({ name }) => /\/assets\/.*\.js$/.test(name))
      for (const { name } of scripts)
        for (const part of Object.values<{ shown?: unknown } | undefined>(await import(name)))
          if (Array.isArray(part?.shown) && part.shown.includes(beside)) {
            part.shown = [...part.shown, kind]
            return true
          }
      return false
    }, tabs)
  // The script may still be on its way.
  await expect.poll(isOffered).toBe(true)
}

/** Shows a tab of the finance page that waits until the exchange offers it. */
export const offerFinanceTab = (page: Page, kind: 'lever' | 'management' | 'quantitative' | 'pledge') =>
  offer(page, kind, 'overview')

/** The same for margin trading, once the trading tab has been opened. */
export const offerMarginTrading = (page: Page) => offer(page, 'lever', 'otc')
