import { expect, type Page } from '@playwright/test'
import { control, signIn } from './signIn'
import { test } from './story'

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })

test('a user is told when a market reaches a price, and looks after the alerts', async ({ page }) => {
  await page.goto('/')
  await signIn(page)
  await page.getByRole('tab', { name: 'Trade' }).click()
  const openAlerts = async () => {
    await button(page, 'More').click()
    await button(page, 'Price alerts').click()
  }
  await openAlerts()
  await expect(page.getByText('Alerts (0/10)')).toBeVisible()
  await control(page, 'price', { market: 'QV/DQ', price: 4 })
  await expect(page.getByRole('main').getByText(/^(3\.99|4\.00)\d\d$/)).toBeVisible()

  const price = page.getByLabel('Alert price')
  await button(page, 'Create alert').click()
  await expect(page.getByText('Enter the price at which you want to be told.')).toBeVisible()
  await price.fill('3')
  await expect(page.getByRole('img', { name: 'Falls to' })).toBeVisible()
  await price.fill('5')
  await expect(page.getByRole('img', { name: 'Rises to' })).toBeVisible()
  await button(page, 'Create alert').click()
  await expect(price).toHaveValue('')
  await expect(page.getByText('Alerts (1/10)')).toBeVisible()

  await price.fill('2')
  await page.getByRole('button', { name: /^How often/ }).click()
  await button(page, 'Once a day').click()
  await button(page, 'Confirm').click()
  await button(page, 'Create alert').click()
  const alerts = page.getByRole('listitem').filter({ visible: true })
  await expect(alerts).toHaveText([/QV\/DQText message5Once$/, /QV\/DQText message2Once a day$/])

  // What has told the user once is done.
  await control(page, 'price', { market: 'QV/DQ', price: 5.1 })
  await button(page, 'All alerts').click()
  await expect(alerts).toHaveText([/2Once a day$/])
  await control(page, 'price', { market: 'QV/DQ', price: 4 })

  await button(page, 'Delete QV/DQ 2').click()
  await button(page, 'Confirm').click()
  await expect(alerts).toHaveCount(0)
  await page.goBack()
  await expect(page.getByText('Alerts (0/10)')).toBeVisible()
})
