import { signIn } from '../tests/signIn.ts'

/** Both contract pages, with positions open, while their prices change 20 times a second. */
export default async function futures({ open, frames, median, print }) {
  const page = await open('/')
  await signIn(page)
  await page.getByRole('tab', { name: 'Trade' }).tap()
  await page.waitForTimeout(2000)
  for (const name of ['Perpetual', 'Futures']) {
    const began = Date.now()
    const timeOf = async (part) => {
      await part.first().waitFor()
      return Date.now() - began
    }
    await page.getByRole('tab', { name, exact: true }).tap()
    const [form, book] = await Promise.all([
      timeOf(page.getByRole('button', { name: 'Buy / Long' }).filter({ visible: true })),
      timeOf(page.locator('section:visible button', { hasText: /^\d/ })),
    ])
    print(`${name}: the form stands after ${form} ms, the order book after ${book} ms`)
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
