/** The chart page while its price moves 20 times a second: how soon it stands, dragging it, and what it leaves behind. */
export default async function chart({ open, frames, print, slowed }) {
  const page = await open('/')
  const devtools = await page.context().newCDPSession(page)
  await page.getByRole('tab').nth(1).tap()
  const button = page.getByRole('button', { name: 'Chart', exact: true })
  const drawn = page.getByRole('img', { name: 'Price chart' })
  await page.evaluate(() => {
    // From the end of the answer that brings the bars to the end of the frame that shows them.
    window.standing = new Promise((resolve) => {
      const watcher = new MutationObserver(() => {
        if (!document.querySelector('canvas')?.checkVisibility({ visibilityProperty: true })) return
        watcher.disconnect()
        const bars = performance.getEntriesByType('resource').findLast(({ name }) => name.includes('indexMarketChart'))
        requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - bars.responseEnd)))
      })
      watcher.observe(document.body, { attributes: true, childList: true, subtree: true })
    })
  })
  await button.tap()
  print(`the first candles stand ${(await page.evaluate(() => window.standing)).toFixed(0)} ms after their bars`)
  await page.waitForTimeout(1000)

  const touch = (type, ...places) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints: places.map((x) => ({ x, y: 300 })) })
  const dragging = await frames(page, async () => {
    for (let drag = 0; drag < 6; drag++) {
      await touch('touchStart', 40)
      for (let x = 45; x < 330; x += 5) {
        await touch('touchMove', x)
        await page.waitForTimeout(12)
      }
      await touch('touchEnd')
    }
  })
  print(`dragged: ${dragging}`)
  if (slowed === 1) await openings()
  await page.close()

  async function openings() {
    await devtools.send('Performance.enable')
    const used = async () => {
      for (let i = 0; i < 3; i++) await devtools.send('HeapProfiler.collectGarbage')
      const { metrics } = await devtools.send('Performance.getMetrics')
      const of = (wanted) => metrics.find(({ name }) => name === wanted).value
      return `${(of('JSHeapUsedSize') / 1e6).toFixed(2)} MB and ${of('Nodes')} nodes`
    }
    const openAgain = async (times) => {
      for (let i = 0; i < times; i++) {
        await page.goBack()
        await drawn.waitFor({ state: 'detached' })
        await button.tap()
        await drawn.waitFor()
      }
    }
    await openAgain(10)
    const first = await used()
    await openAgain(50)
    print(`memory after 10 openings ${first}, after 50 more ${await used()}`)
  }
}
