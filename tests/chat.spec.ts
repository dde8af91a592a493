import { expect } from '@playwright/test'
import { chat, openMessages } from './messages'
import { control, signIn } from './signIn'
import { test } from './story'

test('two people talk, and a chat that is pinned stays on top', async ({ page, browser }) => {
  await openMessages(page, 'full')
  const other = await browser.newPage()
  await openMessages(other, 'shop2')
  await other.getByText('full', { exact: true }).click()

  await page.getByText('shop2').click()
  await chat(page).getByRole('textbox').fill('Is the order on its way?')
  await chat(page).getByRole('button', { name: 'Send' }).click()
  await expect(chat(other).getByText('Is the order on its way?')).toBeVisible()
  await chat(other).getByRole('textbox').fill('It is')
  await chat(other).getByRole('button', { name: 'Send' }).click()
  await expect(chat(page).getByText('It is', { exact: true })).toBeVisible()
  // The phone's.
  await page.goBack()
  await expect(chat(page)).toHaveCount(0)
  await other.close()

  const chats = page.getByRole('button', { name: /^(Hot Official chat|shop2|Night traders)/ })
  await expect(chats).toHaveText([/Official/, /shop2/, /Night/])
  await page.getByRole('button', { name: 'Pin Night traders' }).click()
  await expect(chats).toHaveText([/Official/, /Night/, /shop2/])
})

test('what others say is counted, and a card opens a page of the client', async ({ page }) => {
  await openMessages(page, 'white')
  const link = 'flutter://Community/KAppDetail?{"appId":8}'
  await control(page, 'say', { from: 'shop3', to: 'white', text: 'Look at this', link })
  await expect(page.getByRole('tab', { name: 'Messages' })).toContainText('1')
  await page.getByText('Look at this').click()
  await chat(page).getByRole('button', { name: 'Look at this' }).click()
  await expect(page.frameLocator('iframe').getByText('white')).toBeVisible()
})

test('what cannot be sent is not lost, and a chat closes when its user goes', async ({ page, context }) => {
  await openMessages(page, 'full')
  // A double tap opens one window.
  await page.getByText('shop2').dblclick()
  await expect(chat(page)).toHaveCount(1)
  const field = chat(page).getByRole('textbox')
  await context.setOffline(true)
  await field.fill('Are you there?')
  await field.press('Enter')
  await expect(field).toHaveValue('Are you there?')
  await context.setOffline(false)
  await field.press('Enter')
  await expect(chat(page).getByRole('listitem').filter({ hasText: 'Are you there?' })).toBeVisible()

  await signIn(page, 'white')
  await expect(chat(page)).toHaveCount(0)
})

test('while lively chats change places, a tap reaches the one that stands still, and none that has just come', async ({
  page,
}) => {
  await openMessages(page, 'full')
  await expect(page.getByText('Good luck')).toBeVisible()
  /** Taps a chat at the moment when the other group comes to the top. */
  const tap = (name: string) =>
    page.evaluate(async (name) => {
      const rowOf = (name: string) =>
        [...document.querySelectorAll('button')].find(({ textContent }) => textContent.includes(name))
      const top = () => rowOf('Night traders')?.offsetParent?.getBoundingClientRect().top
      for (const before = top(); top() === before; ) await new Promise(requestAnimationFrame)
      rowOf(name)?.click()
    }, name)
  const moved = tap('Night traders')
  await control(page, 'say', { from: 'sms', to: '900001', text: 'Up' })
  await moved
  const still = tap('shop2')
  await control(page, 'say', { from: 'google', to: '800001', text: 'Down' })
  await still
  await expect(chat(page)).toHaveCount(1)
  await expect(chat(page).getByText('how can I help you')).toBeVisible()
})
