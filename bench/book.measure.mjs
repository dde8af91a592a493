/** The order book against the same rows written by hand, and typing while it changes 20 times a second. */
export default async function book({ open, frames, median, print }) {
  const page = await open('/bench/book.html')
  await page.waitForFunction(() => window.result, null, { timeout: 120_000 })
  const { rounds, equal } = await page.evaluate(() => window.result)
  if (!equal) throw new Error('The view and the rows written by hand differ')
  const [view, hand] = ['view', 'hand'].map((way) => median(rounds.map((round) => round[way])))
  const ratio = median(rounds.map((round) => round.view / round.hand))
  print(`an update of 2 × 20 rows: ${view.toFixed(2)} ms, by hand ${hand.toFixed(2)} ms, ratio ${ratio.toFixed(2)}`)
  await page.close()

  const live = await open('/bench/book.html#live')
  const amount = live.getByRole('textbox')
  await amount.fill('')
  // From a key to the frame that shows its digit.
  await live.evaluate(() => {
    window.shown = []
    addEventListener('keydown', ({ timeStamp }) =>
      requestAnimationFrame(() => setTimeout(() => window.shown.push(performance.now() - timeStamp))),
    )
  })
  print(`20 books a second: ${await frames(live, () => amount.pressSequentially('1234567.8901', { delay: 250 }))}`)
  const shown = await live.evaluate(() => window.shown)
  print(`a typed digit stands after ${median(shown).toFixed(0)} ms, at worst ${Math.max(...shown).toFixed(0)} ms`)
  await live.close()
}
