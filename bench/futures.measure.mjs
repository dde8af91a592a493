import { signIn } from '../tests/signIn.ts'

/** Both contract pages, with positions open, while their prices change 20 times a second. */
export default async function futures({ open, frames, median, print }) {
  const page = await open('/')
  await signIn(page)
  await page.getByRole('tab', { name: 'Trade' }).tap()
  await page.waitForTimeout(2000)
  // The trading tab has a segment of that name.
  const tabs = page.getByRole('tab', { name: 'Futures' })
  for (const [name, tab] of Object.entries({ perpetual: tabs.first(), second: tabs.last() })) {
    const began = Date.now()
    await tab.tap()
    // Until the order book stands there.
    await page.locator('section:visible button', { hasText: /^\d/ }).first().waitFor()
    print(`${name} opens after ${Date.now() - began} ms`)
    await page.getByRole('button', { name: /^Positions/ }).tap()
    await page.waitForTimeout(2000)

    const amount = page.locator('input[inputmode=decimal]:visible').last()
    await amount.fill('')
    await page.evaluate(() => {
      window.shown = []
      window.measure ??= addEventListener('keydown', ({ timeStamp }) =>
        requestAnimationFrame(() => setTimeout(() => window.shown.push(performance.now() - timeStamp))),
      )
      window.measure = true
    })
    print(`  typing: ${await frames(page, () => amount.pressSequentially('1234.1234', { delay: 250 }))}`)
    const shown = await page.evaluate(() => window.shown)
    print(`  a typed digit stands after ${median(shown).toFixed(0)} ms, at worst ${Math.max(...shown).toFixed(0)} ms`)
  }
  await page.close()
}
