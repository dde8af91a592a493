import { expect } from '@playwright/test'
import { test } from './story'

test.use({ locale: 'zh-CN' })

test('announcements and flashes: read to the end, opened, shared', async ({ page }) => {
  const seen = (name: string | RegExp) => page.getByRole('button', { name }).filter({ visible: true }).last()
  await page.goto('/')
  await page.getByRole('button', { name: '公告' }).click()

  // Three pages, loaded as their ends come near.
  const rows = page.getByRole('tabpanel').first()
  const end = rows.getByText('已经到底了')
  await expect(seen(/QV上线NEW交易/)).toBeVisible()
  await expect(async () => {
    await rows.locator('.overflow-y-auto').evaluate((box) => box.scrollTo(0, box.scrollHeight))
    await expect(end).toBeInViewport({ timeout: 200 })
  }).toPass()
  await seen(/质押借币新增QV/).click()

  // The text runs apart from the client, and finds its pictures. What a link leads to is shown in its place.
  await page.getByRole('button', { name: '返回' }).click()
  await rows.locator('.overflow-y-auto').evaluate((box) => box.scrollTo(0, 0))
  await seen(/QV上线NEW交易/).click()
  const text = page.frameLocator('iframe').first()
  await expect(text.getByText('NEW/USDT即将开放交易')).toBeVisible()
  expect(await text.locator('html').evaluate(() => origin)).toBe('null')
  await expect.poll(() => text.locator('img').evaluate((img: HTMLImageElement) => img.naturalWidth)).toBeGreaterThan(0)
  await text.getByRole('link').click()
  const led = page.frameLocator('iframe').last()
  await expect(led.getByRole('heading', { name: 'new' })).toBeVisible()
  expect(await led.locator('html').evaluate(() => origin)).not.toBe('null')
  await page.goBack()
  await expect(page.locator('iframe')).toHaveCount(1)
  await expect(text.getByRole('link')).toBeVisible()

  // From here there is a way to all news, and from there one to the first page.
  await seen('公告').click()
  await page.getByRole('tab', { name: '快讯' }).filter({ visible: true }).last().click()
  // The first one: the last would have to be scrolled to, and the rows that come then would move it away.
  await page.getByRole('article').first().getByRole('button', { name: '分享' }).click()
  await expect(page.getByRole('img', { name: /^http/ })).toBeVisible()
  await page.getByRole('button', { name: '取消' }).click()
  await seen('返回').click()
  await expect(page.getByRole('tab', { name: '首页' })).toBeVisible()
  await expect(page.getByRole('tab', { name: '快讯' })).toHaveCount(0)
})

test('a link to a place in an announcement stays in its text, and one in a picture leads out of it', async ({
  page,
}) => {
  await page.route('**/getNotifyNew*', async (route) => {
    const response = await route.fetch()
    const reply = await response.json()
    const content = `<a href="/help">帮助</a><a href="#rules">规则</a>
      <svg width="100" height="30"><a xlink:href="https://www.example.org/help"><text y="20">图</text></a></svg>
      <img usemap="#map" alt="" width="100" height="30"><map name="map"><area shape="default" href="https://www.example.org/help" alt="区"></map>
      <p style="height:2000px"></p><p id="rules">完</p>`
    for (const notice of reply.datas.notifyMap.notifyList) notice.content = content
    await route.fulfill({ response, json: reply })
  })
  await page.goto('/')
  await page.getByRole('button', { name: '公告' }).click()
  await page
    .getByRole('button', { name: /QV上线NEW交易/ })
    .last()
    .click()
  const text = page.frameLocator('iframe').first()
  for (const link of [text.getByText('图'), text.locator('img')]) {
    await link.click()
    await expect(page.locator('iframe')).toHaveCount(2)
    await page.goBack()
    await expect(page.locator('iframe')).toHaveCount(1)
  }
  await text.getByText('帮助').click()
  await text.getByText('规则').click()
  await expect(text.getByText('完')).toBeInViewport()
})

test('an article from a chat comes as soon as there is a network, and waits for no picture', async ({ page }) => {
  const route = `CommunityNewsDetail?${JSON.stringify({ pageParams: { item: { newsId: 'a2', title: '每日一币' } } })}`
  const calls = '**/getNewsContent*'
  await page.route(calls, (route) => route.abort())
  let showPictures = () => {}
  const mayShow = new Promise<void>((resolve) => {
    showPictures = resolve
  })
  await page.route('**/news/*.svg*', (route) => mayShow.then(() => route.continue()))
  await page.goto(`/?route=${encodeURIComponent(route)}`)
  await expect(page.getByRole('heading', { name: '每日一币', exact: true })).toBeVisible()
  await page.unroute(calls)
  const text = page.frameLocator('iframe')
  await expect(text.locator('p').last()).toBeInViewport()
  showPictures()
  await expect.poll(() => text.locator('img').evaluate((img: HTMLImageElement) => img.naturalWidth)).toBeGreaterThan(0)
})
