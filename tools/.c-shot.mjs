/*
 * Opens the client in a phone-sized Chromium and takes pictures of it. One browser serves all
 * calls: `open` gives a signed-in page in a context of its own, `shot` saves it under /tmp and
 * prints the faults found, and `end` must come last.
 */
import { chromium } from '@playwright/test'
import { execSync } from 'node:child_process'
import { signIn } from '/work/main/tests/signIn'
import { screenFaults } from '/work/main/tools/screenFaults.mjs'
/**
 * `|| true` keeps a failed search from throwing; Playwright then uses its own browser.
 */
const executablePath = process.env.CHROMIUM ?? (execSync('command -v chromium || command -v google-chrome || true').toString().trim() || undefined)
const browser = await chromium.launch({ executablePath })
export async function open({ scheme = 'dark', locale = 'en-US', path = '/', user = 'full' } = {}) {
  const context = await browser.newContext({ baseURL: 'http://localhost:9190', viewport: { width: 375, height: 812 }, hasTouch: true, isMobile: true, colorScheme: scheme, locale })
  const page = await context.newPage()
  page.on('pageerror', (e) => console.log('error', e.message))
  page.on('console', (m) => m.type() === 'error' && console.log('console', m.text()))
  // Runs before the page's own scripts, so the theme is stored before they read it.
  await page.addInitScript((scheme) => localStorage.setItem('qv_super_simplecachethemeStyle', `#${Date.now() + 1e9}#"${scheme}"`), scheme)
  await page.goto(path); await page.waitForTimeout(800)
  if (user) await signIn(page, user)
  return page
}
export async function shot(page, name) { await page.waitForTimeout(500); await page.screenshot({ path: `/tmp/${name}.png` }); for (const f of await page.evaluate(screenFaults)) console.log(name, f) }
export const end = () => browser.close()
