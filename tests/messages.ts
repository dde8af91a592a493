import { expect, type Page } from '@playwright/test'
import { signIn } from './signIn'

/** Signs a known person in, and shows their conversations. */
export async function openMessages(page: Page, name: string): Promise<void> {
  await page.goto('/')
  await expect(page.getByRole('tab')).toHaveCount(5)
  await signIn(page, name)
  await page.getByRole('tab', { name: 'Messages' }).click()
}

/** The window of the open chat. */
export const chat = (page: Page) => page.getByRole('dialog', { name: 'Chat' })
