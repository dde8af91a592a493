import { expect, type Page } from '@playwright/test'
import { chat, openMessages } from './messages'
import { control, signIn } from './signIn'
import { test } from './story'

/** What somebody has of a coin in the spot account, as a further packet shows it. */
async function balanceIn(window: Page): Promise<number> {
  const line = window.getByText(/^Spot balance: \d/)
  return Number((await line.innerText()).replace(/^\D+/, ''))
}

/** The window in which a packet for the open chat is made. */
async function openPacket(page: Page): Promise<Page> {
  const opening = page.waitForEvent('popup')
  await chat(page).getByRole('button', { name: 'Red packet' }).dblclick()
  return opening
}

test('one sends 10 USDT in a chat, and the balance of the other grows by them', async ({ page, browser }) => {
  const other = await browser.newPage()
  await openMessages(other, 'shop2')
  await other.getByText('full', { exact: true }).click()
  const before = await openPacket(other)
  const had = await balanceIn(before)
  await before.close()

  await openMessages(page, 'full')
  await page.getByText('shop2').click()
  const sending = await openPacket(page)
  await sending.getByLabel('Total amount').fill('10')
  // Who taps twice has one window, and pays once.
  expect(page.context().pages()).toHaveLength(2)
  await sending.getByRole('button', { name: 'Send', exact: true }).click()
  await sending.getByLabel('Fund password').fill('123456')
  const closed = sending.waitForEvent('close')
  await sending.getByRole('button', { name: 'Submit' }).click()
  await closed
  await expect(chat(page).getByText('Best wishes')).toBeVisible()

  const opening = other.waitForEvent('popup')
  await chat(other).getByRole('button', { name: 'Best wishes' }).click()
  const detail = await opening
  await expect(detail.getByText('In your spot account')).toBeVisible()
  await detail.getByRole('button', { name: 'Records' }).click()
  await expect(detail.getByRole('button', { name: /^full 10 USDT/ })).toBeVisible()
  const after = await openPacket(other)
  await expect.poll(() => balanceIn(after)).toBe(had + 10)
  await other.close()
})

test('whoever scans the code of a packet gets a share, and the records say so', async ({ page, browser }) => {
  await page.goto('/')
  await expect(page.getByRole('tab')).toHaveCount(5)
  await signIn(page)
  await page.getByRole('button', { name: 'More', exact: true }).click()
  await page.getByRole('button', { name: 'Red packets' }).click()
  await page.getByRole('textbox', { name: 'Total amount' }).fill('30')
  await page.getByRole('textbox', { name: 'Number of packets' }).fill('3')
  const send = async () => {
    await page.getByRole('button', { name: 'Send', exact: true }).click()
    await page.getByLabel('Fund password').fill('123456')
    await page.getByLabel(/authenticator/i).fill('222222')
    await page.getByRole('button', { name: 'Submit' }).click()
  }
  // Who does not know whether it was sent must not look among those received, and pay again.
  await control(page, 'trouble', { as: 'html', method: 'createRedPack' })
  await send()
  await page.getByRole('dialog').getByRole('button', { name: 'Records' }).click()
  await expect(page.getByRole('tab', { name: 'Sent' })).toHaveAttribute('aria-selected', 'true')
  await page.getByRole('button', { name: 'Back' }).click()
  await send()
  const code = page.getByRole('img', { name: /^\d+&recommendCode=/ })
  const text = (await code.getAttribute('aria-label')) ?? ''
  const other = await browser.newPage()
  await other.goto('/')
  await expect(other.getByRole('tab')).toHaveCount(5)
  await signIn(other, 'new')
  await other.goto(`/?link=${encodeURIComponent(text)}`)
  await expect(other.frameLocator('iframe').getByText(/^[\d.]+ DQ$/)).toBeVisible()
  await other.close()
  await page.getByRole('button', { name: 'Cancel' }).click()
  await page.getByRole('button', { name: 'Records' }).click()
  await page.getByRole('tab', { name: 'Sent' }).click()
  await expect(page.getByText('Taken 1/3')).toBeVisible()
})

test('a bonus goes to the partner of a chat, who takes it', async ({ page, browser }) => {
  await openMessages(page, 'full')
  await page.getByText('shop2').click()
  await chat(page).getByRole('button', { name: 'More' }).click()
  const opening = page.waitForEvent('popup')
  await page.getByRole('button', { name: 'Bonus packet' }).click()
  const sending = await opening
  await sending.getByLabel('Bonus amount').fill('20')
  await sending.getByRole('button', { name: 'Send', exact: true }).click()
  await sending.getByLabel('Fund password').fill('123456')
  await sending.getByLabel(/authenticator/i).fill('222222')
  const closed = sending.waitForEvent('close')
  await sending.getByRole('button', { name: 'Submit' }).click()
  await closed

  const other = await browser.newPage()
  await openMessages(other, 'shop2')
  await other.getByText('[Red packet] Best wishes').click()
  const shown = other.waitForEvent('popup')
  await chat(other).getByText('Best wishes').click()
  await expect((await shown).getByText('Bonus packet from full')).toBeVisible()
  await expect((await shown).getByText('20 USDT')).toBeVisible()
  await other.close()
})
