import { expect, type Page } from '@playwright/test'
import { signIn, untilStored } from './signIn'
import { test } from './story'

/** The server's page names another first script, as that of another build does. */
const changeBuild = (page: Page, times?: number) =>
  page.route(
    /\/$/,
    async (route) => {
      const response = await route.fetch()
      await route.fulfill({ response, body: (await response.text()).replace('src="/assets/', '$&other-') })
    },
    { times },
  )

test('before any script has come, the home screen stands there as the client will draw it', async ({ page }) => {
  await page.addInitScript(() => {
    for (const [name, choice] of Object.entries({ userLanguage: 'id', themeStyle: 'light' }))
      localStorage.setItem(`qv_super_simplecache${name}`, `#${Date.now() + 60_000}#"${choice}"`)
  })
  await page.route(/\.js$/, () => {})
  await page.goto('/', { waitUntil: 'commit' })
  const home = page.getByText('Beranda')
  const ground = page.locator('html')
  await expect(home).toBeVisible()
  const colour = await ground.evaluate((element) => getComputedStyle(element).backgroundColor)
  await page.unrouteAll()
  await page.reload()
  await expect(page.getByRole('tab', { name: 'Beranda' })).toBeVisible()
  await expect(home).toHaveCount(1)
  await expect(ground).toHaveCSS('color-scheme', 'light')
  await expect(ground).toHaveCSS('background-color', colour)
})

test('what is tapped before any script has come is done when the client stands', async ({ page }) => {
  let release = () => {}
  const isTapped = new Promise<void>((resolve) => {
    release = resolve
  })
  await page.route(/\.js$/, async (route) => {
    await isTapped
    await route.continue()
  })
  await page.goto('/', { waitUntil: 'commit' })
  const { x = 0, y = 0 } = (await page.getByText('Trade', { exact: true }).boundingBox()) ?? {}
  await page.touchscreen.tap(x + 5, y + 5)
  release()
  await expect(page.getByRole('heading', { name: 'QV/DQ' })).toBeVisible()
})

test('a start in a gap of the network is made up for, and nobody is signed out by it', async ({ page }) => {
  await page.goto('/')
  await signIn(page)
  let scripts = 0
  let isCut = false
  await page.goto('about:blank')
  await page.route(/./, async (route) => {
    if (isCut) return route.abort()
    if (route.request().url().endsWith('.js') && ++scripts === 3) {
      isCut = true
      setTimeout(() => {
        isCut = false
      }, 3000)
    }
    return route.continue()
  })
  const isConfirmed = page.waitForResponse(/getRecommendation/)
  await page.goto('/')
  await page.getByRole('tab', { name: 'Assets' }).click()
  await expect(page.getByText('Portfolio')).toBeVisible()
  await page.getByRole('tab', { name: 'Home' }).click()
  await expect(page.getByText('Contest', { exact: true })).toBeVisible()
  await isConfirmed
})

for (const [file, times] of [
  [/\/host\/settings$/, 2],
  // Each attempt asks up to three times.
  [/\.wasm$/, 6],
] as const)
  test(`a start that gets a gateway's error for ${file} signs nobody out`, async ({ page }) => {
    await page.goto('/')
    await signIn(page)
    await page.goto('about:blank')
    const body = '<html>Bad gateway</html>'
    await page.route(file, (route) => route.fulfill({ status: 502, contentType: 'text/html', body }), { times })
    await page.goto('/')
    await page.getByRole('tab', { name: 'Assets' }).click()
    await expect(page.getByText('Portfolio')).toBeVisible()
  })

test('a start waits for little script', async ({ page }) => {
  await page.goto('/')
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible()
  const [first = 0, ...more] = await page.evaluate(() => {
    const first = document.querySelector<HTMLScriptElement>('script[type=module]')?.src ?? ''
    const next = [...document.querySelectorAll<HTMLLinkElement>('head > link[rel=modulepreload][fetchpriority=low]')]
    return [first, ...next.map(({ href }) => href)].map(
      (script) => (performance.getEntriesByName(script)[0] as PerformanceResourceTiming).encodedBodySize / 1000,
    )
  })
  const advice = 'kB, compressed: let what is not seen at the start load on demand'
  expect(first, advice).toBeLessThan(120)
  expect(more).toHaveLength(2)
  expect(
    more.reduce((sum, size) => sum + size, first),
    advice,
  ).toBeLessThan(170)
})

for (const [place, code] of [
  ['on a full device', "navigator.storage.getDirectory = () => Promise.reject(Error('full'))"],
  ['in a browser that refuses locks', "navigator.locks.request = () => Promise.reject(Error('refused'))"],
  ['in a browser that refuses channels', "BroadcastChannel = function () { throw Error('refused') }"],
] as const)
  test(`${place} the client works without files, and nobody is signed out by it`, async ({ page }) => {
    await page.goto('/')
    await signIn(page)
    await untilStored(page)
    await page.route(/\.js$/, async (route) => {
      const response = await route.fetch()
      await route.fulfill({ response, body: `${code}\n${await response.text()}` })
    })
    await page.reload()
    await page.getByRole('button', { name: 'Search', exact: true }).click()
    await page.getByRole('textbox', { name: 'Search coins' }).fill('btc')
    await expect(page.getByText('BTC/USDT').last()).toBeVisible()
    await page.unrouteAll({ behavior: 'wait' })
    await page.goto('/')
    await page.getByRole('tab', { name: 'Assets' }).click()
    await expect(page.getByText('Portfolio')).toBeVisible()
  })

async function damageDatabase(): Promise<void> {
  const root = await navigator.storage.getDirectory()
  const files = await (await root.getDirectoryHandle('.database')).getDirectoryHandle('.opaque')
  for await (const file of files.values()) {
    if (!(file instanceof FileSystemFileHandle) || (await file.getFile()).size < 20_000) continue
    const stream = await file.createWritable({ keepExistingData: true })
    await stream.write({ type: 'write', position: 12_288, data: new Uint8Array(8192) })
    await stream.close()
  }
}

test('a damaged database begins anew, and keeps who signs in then', async ({ page }) => {
  await page.goto('/')
  await signIn(page)
  await untilStored(page)
  // A page without the client, which soon lets go of the files.
  await page.goto('/host/settings')
  await expect(() => page.evaluate(damageDatabase)).toPass()
  await page.goto('/')
  await expect(page.getByRole('button', { name: 'Sign in' })).toBeVisible()
  await signIn(page)
  await untilStored(page)
  await page.reload()
  await page.getByRole('tab', { name: 'Assets' }).click()
  await expect(page.getByText('Portfolio')).toBeVisible()
})

test('what the exchange answers moves nothing on the home screen, also not what was kept of it', async ({ page }) => {
  await page.route(/\/gateway\//, async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 500))
    await route.continue()
  })
  for (const start of ['first', 'second']) {
    await page.goto('/')
    await expect(page.getByText('Contest', { exact: true })).toBeVisible()
    await expect(page.getByText('Spot', { exact: true })).toBeVisible()
    await expect(page.getByText(/^\d{4,}\.\d/).first()).toBeVisible()
    const moved = await page.evaluate(async () => {
      const entries = await new Promise<PerformanceEntry[]>((resolve) => {
        new PerformanceObserver((list) => resolve(list.getEntries())).observe({ type: 'layout-shift', buffered: true })
        setTimeout(() => resolve([]), 1000)
      })
      return entries.reduce((sum, entry) => sum + (entry as PerformanceEntry & { value: number }).value, 0)
    })
    expect(moved, `keep the place of what comes later at the ${start} start`).toBeLessThan(0.02)
  }
})

test('a client that cannot be loaded says so, and begins by itself when it can be', async ({ page }) => {
  const starts: string[] = []
  page.on('request', (request) => request.isNavigationRequest() && starts.push(request.url()))
  // The first script imports it.
  await page.route(/\/rolldown-runtime-.*\.js/, (route) => route.abort())
  await page.goto('/')
  await page.getByRole('button', { name: 'Try again' }).click()
  await expect(page.getByText('The app cannot start')).toBeVisible()
  await page.waitForTimeout(2500)
  expect(starts).toHaveLength(2)
  await page.unrouteAll()
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible()
})

test('a tap that needs a script says so when that does not come, and works later', async ({ page }) => {
  await page.goto('/')
  const contracts = page.getByRole('button', { name: 'Perpetual' }).first()
  await expect(contracts).toBeVisible()
  await page.route(/\.js$/, (route) => route.abort())
  await contracts.click()
  await expect(page.getByText('No connection. Please try again later.')).toBeVisible()
  await page.unrouteAll()
  await contracts.click()
  await expect(page.getByRole('tab', { name: 'Trade' })).toHaveAttribute('aria-selected', 'true')
})

test('a client that misses a script since there is a new build offers to start anew', async ({ page }) => {
  await page.goto('/', { waitUntil: 'networkidle' })
  // Not those that load by themselves: the question would stand there before the tap.
  await page.route(/\/trading-.*\.js$/, (route) => route.fulfill({ status: 404 }))
  await changeBuild(page)
  const question = page.getByRole('dialog', { name: 'Start the app anew?' })
  const again = page.getByRole('button', { name: 'Try again' })
  for (const asking of [page.getByRole('tab', { name: 'Trade' }), again]) {
    await asking.click()
    await question.getByRole('button', { name: 'Cancel' }).click()
    await expect(question).toHaveCount(0)
  }
  await again.click()
  await expect(question).toBeVisible()
  await page.unrouteAll({ behavior: 'ignoreErrors' })
  await question.getByRole('button', { name: 'Confirm' }).click()
  await expect(page.getByRole('tab', { name: 'Home' })).toHaveAttribute('aria-selected', 'true')
})

test('a page from before a new build starts as that', async ({ page }) => {
  await changeBuild(page, 1)
  await page.goto('/')
  await expect(page.getByText('The app cannot start')).toBeVisible()
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible()
})
