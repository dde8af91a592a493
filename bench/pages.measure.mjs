/** Whether an answer to a tap stands in the next frame, and whether opening and scrolling drop any. */
export default async function pages({ open, frames, scroll, median, print }) {
  const page = await open('/bench/pages.html')
  const button = (name) => page.getByRole('button', { name }).last()
  await button('Open page').waitFor()
  await page.waitForTimeout(500)

  // From the finger's way up to the end of the frame that shows the answer; a frame takes 17 ms.
  const answers = []
  for (let tap = 0; tap < 15; tap++) {
    const answer = page.evaluate(
      () =>
        new Promise((resolve) => {
          addEventListener(
            'click',
            ({ timeStamp }) => {
              const before = document.body.textContent
              requestAnimationFrame(() => {
                const isThere = document.body.textContent !== before
                setTimeout(() => resolve({ isThere, time: performance.now() - timeStamp }))
              })
            },
            { once: true, capture: true },
          )
        }),
    )
    await button('Tapped').tap()
    answers.push(await answer)
  }
  const there = answers.filter(({ isThere }) => isThere).length
  print(
    `a tap is answered in the next frame ${there} of ${answers.length} times, after ${median(answers.map(({ time }) => time)).toFixed(0)} ms`,
  )

  print(`nothing happens: ${await frames(page, () => page.waitForTimeout(1000))}`)
  for (const what of ['sheet', 'page'])
    for (let run = 0; run < 3; run++) {
      const opening = await frames(page, async () => {
        await button(`Open ${what}`).tap()
        await page.waitForTimeout(600)
      })
      print(`a ${what} opens: ${opening}`)
      await page.keyboard.press('Escape')
      await page.evaluate((isPage) => isPage && history.back(), what === 'page')
      await page.waitForTimeout(600)
    }

  const scrolling = await frames(page, () => scroll(page))
  print(`a list of 5,000 records is scrolled: ${scrolling}`)
  await page.close()
}
