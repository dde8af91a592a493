/** A list of 400 markets whose prices move all the time: when it stands, when it is scrolled, and when it is sorted. */
export default async function markets({ phone, frames, scroll, median, print }) {
  const page = await phone()
  await page.request.post('/control/reset', { data: { markets: 400 } })
  await page.goto('/')
  const open = page.getByRole('button', { name: 'Markets' })
  await open.waitFor()
  await page.waitForTimeout(2000)

  const times = []
  for (let run = 0; run < 5; run++) {
    const shown = page.evaluate(
      () =>
        new Promise((resolve) => {
          let tapped = 0
          addEventListener('pointerup', ({ timeStamp }) => (tapped = timeStamp), { once: true, capture: true })
          const look = () => {
            const row = document.querySelector('[data-route=QVMarketPage] button:has(.min-w-80)')
            if (tapped && /\d%/.test(row?.textContent ?? '')) setTimeout(() => resolve(performance.now() - tapped))
            else requestAnimationFrame(look)
          }
          look()
        }),
    )
    await open.tap()
    times.push(await shown)
    await page.waitForTimeout(1000)
    if (run < 4) await page.goBack()
    await page.waitForTimeout(1000)
  }
  print(`first prices ${times[0].toFixed(0)} ms after the first tap, later ${median(times.slice(1)).toFixed(0)} ms`)

  print(`standing still: ${await frames(page, () => page.waitForTimeout(4000))}`)
  print(`scrolled: ${await frames(page, () => scroll(page))}`)
  await page.getByRole('button', { name: 'Price' }).last().tap()
  print(`sorted by price: ${await frames(page, () => page.waitForTimeout(4000))}`)
  await page.request.post('/control/reset', { data: { markets: 0 } })
  await page.context().close()
}
