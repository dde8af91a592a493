// Measures the client in Chromium, as this machine is and with its processor slowed four times, and prints figures.
//   npm run bench [-- book …]   which measures; all by default
// A measure is a file NAME.measure.mjs beside this one. Its default export gets the tools below; a page NAME.html of
// its own is built with the client.
import { execSync, spawn } from 'node:child_process'
import { readdirSync } from 'node:fs'
import { chromium } from '@playwright/test'
import { build } from 'vite'

const port = process.env.PORT ?? '8190'
const dist = process.env.DIST ?? 'node_modules/.bench'
const files = readdirSync('bench')
const wanted = process.argv.slice(2)

const pages = files.filter((file) => file.endsWith('.html')).map((file) => `bench/${file}`)
// The client is built alone, so that its scripts are those that ship.
const { output } = await build({ logLevel: 'warn', build: { outDir: dist, emptyOutDir: true } })
// The other pages are not gathered into one file as the client's first scripts are: an empty page would run all of them.
const apart = {
  name: 'apart',
  configResolved: (config) => Object.assign(config.build.rolldownOptions.output, { codeSplitting: true }),
}
await build({
  logLevel: 'warn',
  plugins: [apart],
  build: { outDir: dist, emptyOutDir: false, rolldownOptions: { input: pages } },
})
// The simulated exchange runs as fast as a busy one.
const exchange = spawn('node_modules/.bin/tsx', ['exchange/main.ts'], {
  env: { ...process.env, PORT: port, DIST: dist, TICK: '50' },
})
await new Promise((ready) => exchange.stdout.once('data', ready))
const browser = await chromium.launch({
  executablePath:
    process.env.CHROMIUM ??
    (execSync('command -v chromium || command -v google-chrome || true').toString().trim() || undefined),
})

const median = (values) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)]

/** The frames drawn while something is done: how many a second, and the longest time without one in milliseconds. */
async function frames(page, act) {
  await page.evaluate(() => {
    window.frames = []
    let last = performance.now()
    const count = (now) => {
      window.frames.push(now - last)
      last = now
      window.counting = requestAnimationFrame(count)
    }
    window.counting = requestAnimationFrame(count)
  })
  await act()
  const times = await page.evaluate(() => {
    cancelAnimationFrame(window.counting)
    return window.frames.slice(1)
  })
  const late = times.filter((time) => time > 20).length
  const perSecond = (1000 * times.length) / times.reduce((sum, time) => sum + time, 0)
  return `${perSecond.toFixed(0)} frames a second, ${late} of ${times.length} late, longest ${Math.max(...times).toFixed(0)} ms`
}

/** A finger scrolls down a list, again and again. (The browser's own scroll gesture moves nothing here.) */
async function scroll(page) {
  const devtools = await page.context().newCDPSession(page)
  const touch = (type, ...places) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints: places.map((y) => ({ x: 180, y })) })
  for (let flick = 0; flick < 8; flick++) {
    await touch('touchStart', 700)
    for (let y = 690; y > 250; y -= 20) {
      await touch('touchMove', y)
      await page.waitForTimeout(12)
    }
    await touch('touchEnd')
  }
}

try {
  for (const file of files.filter((name) => name.endsWith('.measure.mjs'))) {
    const name = file.replace('.measure.mjs', '')
    if (wanted.length && !wanted.includes(name)) continue
    const { default: measure } = await import(`./${file}`)
    for (const slowed of [1, 4]) {
      console.log(`\n${name}${slowed > 1 ? `, slowed ${slowed} times` : ''}`)
      /** An empty page of a phone on which nothing is stored yet. */
      const phone = async () => {
        const look = { viewport: { width: 375, height: 812 }, hasTouch: true, isMobile: true }
        const page = await browser.newPage({ ...look, baseURL: `http://localhost:${port}` })
        const devtools = await page.context().newCDPSession(page)
        await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowed })
        return page
      }
      const open = async (path) => {
        const page = await phone()
        await page.goto(path)
        return page
      }
      const print = (text) => console.log(`  ${text}`)
      await measure({ open, phone, frames, scroll, median, print, slowed, scripts: output.filter(({ code }) => code) })
    }
  }
} finally {
  await browser.close()
  exchange.kill()
}
