/** Whether the page can go on drawing while 1,000 trading pairs are written in one transaction. */
export default async function database({ open, median, print }) {
  const page = await open('/bench/database.html')
  await page.waitForFunction(() => window.write)
  const runs = []
  for (let run = 0; run < 15; run++) runs.push(await page.evaluate(() => window.write()))
  const [took, hold, idle] = ['took', 'hold', 'idle'].map((name) => median(runs.map((run) => run[name])).toFixed(1))
  print(`1,000 pairs written in ${took} ms; the page was held up for ${hold} ms at most, ${idle} ms without a write`)
  await page.close()
}
