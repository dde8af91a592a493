/** The trading page while its book changes 20 times a second, and what an hour of that leaves in memory. */
export default async function trade({ open, frames, median, print, slowed }) {
  const page = await open('/')
  await page.getByRole('tab').nth(1).tap()
  // The order's price; the other fields follow it.
  const price = page.getByRole('textbox').first()
  await price.fill('')
  await page.evaluate(() => {
    window.shown = []
    addEventListener('keydown', ({ timeStamp }) =>
      requestAnimationFrame(() => setTimeout(() => window.shown.push(performance.now() - timeStamp))),
    )
  })
  print(`typing: ${await frames(page, () => price.pressSequentially('12345678.1234', { delay: 250 }))}`)
  const shown = await page.evaluate(() => window.shown)
  print(`a typed digit stands after ${median(shown).toFixed(0)} ms, at worst ${Math.max(...shown).toFixed(0)} ms`)

  if (slowed === 1) {
    const devtools = await page.context().newCDPSession(page)
    await devtools.send('Performance.enable')
    const used = async () => {
      for (let i = 0; i < 3; i++) await devtools.send('HeapProfiler.collectGarbage')
      const { metrics } = await devtools.send('Performance.getMetrics')
      return metrics.find(({ name }) => name === 'JSHeapUsedSize').value / 1e6
    }
    const minute = 60_000
    await page.waitForTimeout(minute)
    const first = await used()
    // Prices come twenty times as fast as usual.
    await page.waitForTimeout(3 * minute)
    print(
      `memory after the first minute ${first.toFixed(2)} MB, an hour of prices later ${(await used()).toFixed(2)} MB`,
    )
  }
  await page.close()
}
