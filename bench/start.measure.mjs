import { brotliCompressSync } from 'node:zlib'

// Not what stands in the page itself before any script.
const tabs = '[role=tab]:not([inert] *)'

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
