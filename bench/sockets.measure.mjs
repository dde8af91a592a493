/** How much of the processor it takes to decode and hand out 1,000 frames a second of 50 channels. */
export default async function sockets({ open, median, print }) {
  const page = await open('/bench/sockets.html')
  await page.waitForFunction(() => window.replay)
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Performance.enable')
  const worked = async () => {
    const { metrics } = await devtools.send('Performance.getMetrics')
    return metrics.find(({ name }) => name === 'TaskDuration').value
  }
  let received = 0
  const share = async (handsIn) => {
    const before = await worked()
    received = await page.evaluate((handsIn) => window.replay(2, handsIn), handsIn)
    return (100 * ((await worked()) - before)) / 2
  }
  const runs = []
  for (let run = 0; run < 5; run++) runs.push(-(await share(false)) + (await share(true)))
  print(`1,000 frames a second: ${median(runs).toFixed(1)} % of a core; the readers got ${received / 2} a second`)
  await page.close()
}
