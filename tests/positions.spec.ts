import { expect, type Page } from '@playwright/test'
import { control, signIn } from './signIn'
import { test } from './story'

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
/** The figure under a label. */
const figure = (page: Page, label: string) => page.getByText(label, { exact: true }).last().locator('xpath=..')

async function openPositions(page: Page): Promise<void> {
  await page.goto('/')
  await signIn(page)
  await page.getByRole('tab', { name: 'Trade' }).click()
  await page.getByRole('tablist').filter({ hasText: 'C2C' }).getByRole('tab', { name: 'Perpetual' }).click()
  await page.getByText(/^Positions \(\d/).click()
}

test('a position gets a stop loss and more margin, and half of it is closed', async ({ page }) => {
  await openPositions(page)
  const long = page.getByRole('article').filter({ hasText: 'Long' })
  const act = (name: string) => long.getByRole('button', { name: `${name}: ETH/USDT Long`, exact: true }).click()

  await act('TP/SL')
  await button(page, '-50.0%').click()
  await expect(page.getByText(/^-\d+\.\d\d$/).last()).toBeVisible()
  await button(page, 'Confirm').click()
  await expect(page.getByRole('heading', { name: 'TP/SL' })).toBeHidden()

  const margin = async () =>
    Number(/\d+\.\d+/.exec((await figure(page, 'Position margin now').textContent()) ?? '')?.[0])
  await long.getByText(/^Margin\(/).click()
  const before = await margin()
  await page.getByRole('textbox', { name: 'Amount' }).fill('50')
  await button(page, 'Confirm').click()
  await expect(page.getByRole('heading', { name: 'Adjust margin' })).toBeHidden()
  await long.getByText(/^Margin\(/).click()
  await expect.poll(margin).toBeCloseTo(before + 50)
  await button(page, 'Cancel').last().click()

  await act('Close')
  const total = async () => Number(/[\d.]+$/.exec((await figure(page, 'Can be closed(ETH)').textContent()) ?? '')?.[0])
  const whole = await total()
  await button(page, /^Order type/).click()
  await button(page, 'Market price').last().click()
  await page.getByRole('slider').last().fill('50')

  // The order arrives, but not its answer.
  let sent = 0
  await page.route('**/order', async (route) => {
    sent++
    await route.fetch()
    await route.abort()
  })
  await button(page, 'Confirm').click()
  await button(page, 'OK').click()
  await expect.poll(total).toBeCloseTo(whole / 2, 2)
  await expect(page.getByRole('textbox', { name: 'Amount' }).last()).not.toHaveValue('')
  expect(sent).toBe(1)

  // What is left is lost to a falling price while the sheet is open.
  await control(page, 'price', { market: 'ETH_USDT', price: 1500 })
  await expect(page.getByText('This position is no longer listed.')).toBeVisible()
  await expect(button(page, 'Confirm')).toBeDisabled()
})

test('while an order has no answer its form is held, but a position can still be closed', async ({ page }) => {
  await openPositions(page)
  const value = page.getByRole('textbox', { name: 'Value' })
  await value.fill('2000')
  await page.waitForTimeout(3000)
  await control(page, 'trouble', { method: 'order', as: 'wait', milliseconds: 20_000 })
  await button(page, 'Buy / Long').click()
  await button(page, 'Tap again to confirm').click({ delay: 400 })
  const sign = page.getByRole('status').filter({ hasText: 'Loading' })
  await expect(sign).toBeVisible()
  await expect(value.click({ trial: true, timeout: 1000 })).rejects.toThrow('intercepts')

  const position = page.getByRole('article').filter({ hasText: 'Long' })
  await position.getByRole('button', { name: 'Close: ETH/USDT Long', exact: true }).click()
  await button(page, /^Order type/).click()
  await button(page, 'Market price').last().click()
  await page.getByRole('slider').last().fill('100')
  await button(page, 'Confirm').click()
  // Of its 4 ETH an open order keeps one; what the waiting order buys may come on top.
  await expect(position).toContainText('Size(ETH)1')
  await expect(sign).toBeVisible()
})
