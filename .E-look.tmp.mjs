import { chromium } from '@playwright/test'
import { execSync } from 'node:child_process'
import { signIn } from './tests/signIn.ts'
import { screenFaults } from './tools/screenFaults.mjs'
const executablePath = execSync('command -v chromium || command -v google-chrome').toString().trim()
const browser = await chromium.launch({ executablePath })
const route = (name, params) => `/?route=${encodeURIComponent(`${name}?${JSON.stringify({ pageParams: params })}`)}`
const ask = async (method, body) => (await (await fetch(`http://localhost:9140/host/call/${method}`, { method: 'POST', body: JSON.stringify(body) })).json())
for (const [scheme, locale] of [['light', 'zh-CN'], ['dark', 'id-ID']]) {
  const context = await browser.newContext({ baseURL: 'http://localhost:9140', viewport: { width: 375, height: 812 }, hasTouch: true, isMobile: true, colorScheme: scheme, locale, reducedMotion: 'reduce' })
  await context.addInitScript((scheme) => localStorage.setItem('qv_super_simplecachethemeStyle', `#${Date.now() + 1e9}#"${scheme}"`), scheme)
  const page = await context.newPage()
  page.on('pageerror', (e) => console.log('error', e.message))
  await page.goto('/'); await page.getByRole('tab').first().waitFor(); await signIn(page, 'full'); await page.waitForTimeout(1500)
  const snap = async (name, p = page) => {
    await p.waitForTimeout(1200)
    await p.screenshot({ path: `/tmp/E-${scheme}-${name}.png` })
    for (const width of [375, 320]) { await p.setViewportSize({ width, height: 812 }); await p.waitForTimeout(200); const f = await p.evaluate(screenFaults); if (f.length) console.log(scheme, name, width, f) }
    await p.setViewportSize({ width: 375, height: 812 })
  }
  await page.goto(route('RedPacketSend', { chaterId: '800001', chaterType: 0, groupMemberCount: '12', isMultiple: true })); await page.waitForTimeout(1500)
  const b = page.getByRole('textbox'); await b.nth(0).fill('12.34'); await b.nth(1).fill('5'); await snap('group')
  await page.locator('button[type=submit]').click(); await page.waitForTimeout(1500)
  await page.locator('input').filter({ visible: true }).first().fill('123456')
  await page.locator('button[type=submit]').filter({ visible: true }).last().click(); await page.waitForTimeout(2000)
  const talk = await ask('messages', { userId: '10001', chatId: '800001' })
  for (const m of talk.result.messages.filter((m) => m.packet)) console.log(m.name, m.packet, (await ask('openPacket', { userId: '10001', packet: m.packet })).result?.selfGrabAmount)
  const p2 = await context.newPage()
  await p2.goto(route('CouponRedPacketSend', { chaterId: '10013', redPacketType: '3', receiveKUserId: '10013', senderUid: '10001' })); await snap('coupon', p2)
  await p2.locator('form button').first().click(); await snap('coupons', p2)
  await p2.goto(route('RedPacketSend', { chaterId: '10013', chaterType: 1 })); await snap('single', p2)
  await p2.locator('header button').last().click(); await snap('records', p2)
  await p2.getByRole('tab').last().click(); await snap('recordsSent', p2)
  await p2.locator('[role=tabpanel]:not([inert]) button').first().click(); await snap('detail', p2)
  await p2.goto('/'); await p2.getByRole('tab').first().waitFor(); await p2.waitForTimeout(1500)
  await p2.evaluate(async () => { const script = document.querySelector('script[type=module]')?.src ?? ''; const parts = Object.values(await import(script)); void parts.find((part) => part?.invokeByUrl)?.pushPage('qv_red_packet', 'channelRedPacketSend', {}) })
  await p2.waitForTimeout(1500)
  const boxes = p2.getByRole('textbox').filter({ visible: true })
  await boxes.nth(0).fill('30'); await boxes.nth(1).fill('3'); await snap('channel', p2)
  await p2.locator('button[type=submit]').filter({ visible: true }).click(); await p2.waitForTimeout(1500)
  await p2.locator('input').filter({ visible: true }).first().fill('123456'); await p2.locator('input').filter({ visible: true }).last().fill('222222')
  await p2.locator('button[type=submit]').filter({ visible: true }).last().click(); await p2.waitForTimeout(2500)
  await snap('poster', p2)
  await p2.goBack(); await p2.waitForTimeout(500); await p2.locator('header button').filter({ visible: true }).last().click(); await p2.waitForTimeout(800); await p2.getByRole('tab').filter({ visible: true }).last().click(); await snap('channelSent', p2)
  await context.close()
}
await browser.close()
