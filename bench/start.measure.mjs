import { brotliCompressSync } from 'node:zlib'

// Not what stands in the page itself before any script.
const tabs = '[role=tab]:not([inert] *)'

/** A cheap phone on a bad line, on which nothing is stored yet: the seconds from a tap on "Trade" to the form for orders. */
async function spotFormAfter(phone, tappedTab) {
  const page = await phone()
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 6 })
  const throughput = 400_000 / 8
  await devtools.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: 150,
    downloadThroughput: throughput,
    uploadThroughput: throughput,
  })
  await page.goto('/', { waitUntil: 'commit' })
  await page.waitForSelector(tappedTab)
  const { x, y, width, height } = await page.locator(tappedTab).nth(1).boundingBox()
  const tapped = performance.now()
  await page.touchscreen.tap(x + width / 2, y + height / 2)
  await page.getByRole('textbox').first().waitFor({ timeout: 120_000 })
  await page.context().close()
  return (performance.now() - tapped) / 1000
}

/** How much script the first screen takes, and how long it takes beside an empty React page. */
export default async function start({ phone, median, print, slowed, scripts }) {
  if (slowed === 1) {
    // On a phone the native host answers, not its stand-in. What the database's worker loads is no chunk of the page.
    const own = scripts.filter(({ moduleIds }) => !moduleIds?.length || moduleIds.some((id) => !id.includes('/host/')))
    const loaded = new Set()
    const size = () =>
      own
        .filter(({ fileName }) => loaded.has(fileName))
        .reduce((sum, { code }) => sum + brotliCompressSync(code).length / 1000, 0)
        .toFixed(0)
    const page = await phone()
    page.on('request', (request) => loaded.add(new URL(request.url()).pathname.slice(1)))
    await page.goto('/')
    await page.waitForSelector(tabs)
    const first = size()
    await page.waitForTimeout(2000)
    print(`compressed script up to the tabs ${first} kB, with what follows behind them ${size()} kB`)
    await page.context().close()

    const forms = []
    for (let run = 0; run < 3; run++)
      forms.push([await spotFormAfter(phone, tabs), await spotFormAfter(phone, '[inert] [role=tab]')])
    const [shown, drawn] = [0, 1].map((at) => median(forms.map((form) => form[at])).toFixed(1))
    print(`a first visit on a slow line: the spot form ${shown} s after the tap, ${drawn} s after one on index.html`)
  }

  const shownAfter = async (path, view) => {
    const page = await phone()
    await page.addInitScript((view) => {
      new MutationObserver((_, watcher) => {
        if (!document.querySelector(view)) return
        watcher.disconnect()
        requestAnimationFrame(() => setTimeout(() => Object.assign(window, { shown: performance.now() })))
      }).observe(document, { childList: true, subtree: true })
    }, view)
    await page.goto(path)
    const shown = await page.waitForFunction(() => window.shown)
    const time = await shown.jsonValue()
    await page.context().close()
    return time
  }
  const runs = []
  for (let run = 0; run < 15; run++)
    runs.push([
      await shownAfter('/bench/empty.html', 'p'),
      await shownAfter('/', tabs),
      await shownAfter('/', 'main:not([inert] *) > div *'),
    ])
  const [empty, shell, first] = [0, 1, 2].map((at) => median(runs.map((run) => run[at])))
  const times = (time) => `${time.toFixed(0)} ms (${(time / empty).toFixed(1)} times)`
  print(`an empty React page ${empty.toFixed(0)} ms, the tabs ${times(shell)}, their first page ${times(first)}`)
}
