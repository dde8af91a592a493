import type { Page } from '@playwright/test'

/** Shows a tab of the finance page that waits until the exchange offers it. */
export async function offerFinanceTab(page: Page, kind: 'quantitative'): Promise<void> {
  await page.evaluate(async (kind) => {
    // The build has named the script and its parts.
    const scripts = performance.getEntriesByType('resource').filter(({ name }) => /\/assets\/.*\.js$/.test(name))
    for (const { name } of scripts)
      for (const part of Object.values<{ shown?: unknown } | undefined>(await import(name)))
        if (Array.isArray(part?.shown) && part.shown.includes('overview')) part.shown = [...part.shown, kind]
  }, kind)
}
