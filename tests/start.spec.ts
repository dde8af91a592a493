import { expect, test } from '@playwright/test'

test('the client starts', async ({ page }) => {
  await page.goto('/')
  await expect(page.getByText('NOT FOUND')).toBeVisible()
})
