import { readFileSync } from 'node:fs'
import { expect, type Page } from '@playwright/test'
import { screenFaults } from '../tools/screenFaults.mjs'
import { offerFinanceTab } from './financeTabs'
import { signIn } from './signIn'
import { test } from './story'

/**
 * Waits until the screen has come, and until nothing is wrong with it on a common phone and on the narrowest. `last` is a
 * text that it shows last, where its data come after the first ones.
 */
async function look(page: Page, name: string, last: string | RegExp = /\S/): Promise<void> {
  const text = page.locator('[data-route]').last().getByText(last).filter({ visible: true })
  await expect(text.first(), `${name} shows ${last}`).toBeVisible()
  await expect(page.locator('.animate-spin').filter({ visible: true })).toHaveCount(0)
  for (const width of [375, 320]) {
    await page.setViewportSize({ width, height: 812 })
    await expect.poll(() => page.evaluate(screenFaults), `${name}, ${width} wide`).toEqual([])
  }
}

/** Pages that the features open for one another. */
async function open(page: Page, module: string, name: string, params: object = {}): Promise<void> {
  await page.evaluate(
    ([module, name, params]) => void globalThis.qvDoor?.modules.pushPage(module, name, { ...params }),
    [module, name, params] as const,
  )
  await expect(page.locator('[data-route]')).toHaveCount(2)
}

async function back(page: Page): Promise<void> {
  const pages = await page.locator('[data-route]').count()
  await page.goBack()
  await expect(page.locator('[data-route]')).toHaveCount(pages - 1)
}

/** By the user to whom they have most to show, each with what it shows last. */
const pages = {
  full: [
    ['qv_market', 'OptionalEditPage', '3X'],
    [
      'qv_transaction',
      'KLinePage',
      /^0\.\d{4}$/,
      { currency: 'BTC', exchange: 'USDT', areaType: '0', category: 'spot' },
    ],
    ['qv_transaction', 'PriceRemindPage', '/10', { currency: 'BTC', exchange: 'USDT' }],
    ['qv_finance', 'crossDetails', '/USDT'],
    ['qv_finance', 'isolatedDetails', '10949'],
    ['qv_finance', 'isolatedBorrowRepay', '0.002%'],
    ['qv_finance', 'crossBorrowRepay', '0.5 BTC', { borrowRepayIndex: 1 }],
    ['qv_finance', 'pledgeBorrow', '90%'],
    ['qv_finance', 'isolatedTransfer', '2.5'],
    ['qv_red_packet', 'channelRedPacketSend', '800000'],
    ['qv_otc', 'OTCMineInfo', '82%'],
    ['qv_otc', 'OTCPaymentList', 'EXMPUS33'],
    ['qv_otc', 'OTCFiatMain', 'USD'],
    ['qv_usercenter', 'Home', 'fu***'],
    ['qv_usercenter', 'showQVUserCenterSafeCenterPage'],
    ['qv_usercenter', 'emailAuth', 'fu***'],
    ['qv_usercenter', 'PassWordPage', /\S/, { passwordType: 'payPasswordModify' }],
    ['qv_usercenter', 'QVUserCertification', '11***15'],
  ],
  new: [
    ['qv_usercenter', 'SetUserNikename'],
    ['qv_usercenter', 'SafeAuth', '+86', { authType: 'phone' }],
    ['qv_usercenter', 'showQVUserCenterGoogleAuthPage'],
    ['qv_usercenter', 'QVUserCertification'],
  ],
} as const

for (const [locale, language, style] of [
  ['zh-CN', 'zh', 'dark'],
  ['en-US', 'en', 'light'],
  ['id-ID', 'id', 'dark'],
  ['vi-VN', 'vi', 'light'],
] as const)
  test.describe(`everything can be read and tapped in ${locale}`, () => {
    test.use({ locale })
    const say = (packagePath: string, key: string): string =>
      JSON.parse(readFileSync(`src/${packagePath}/assets/locale/i18n_${language}.json`, 'utf8'))[key]

    test.beforeEach(async ({ page }) => {
      const appearance = `#${Date.now() + 1e9}#"${style}"`
      await page.addInitScript((kept) => localStorage.setItem('qv_super_simplecachethemeStyle', kept), appearance)
      // Each page fades in before it can be checked.
      const devTools = await page.context().newCDPSession(page)
      await devTools.send('Animation.enable')
      await devTools.send('Animation.setPlaybackRate', { playbackRate: 20 })
      await page.goto('/')
      await expect(page.getByRole('tab').first()).toBeVisible()
    })

    test('signed out', async ({ page }) => {
      await look(page, 'the home page', '/USDT')
      for (const [name, last] of [['LoginPage'], ['QVSignupPage'], ['CountryChoice', '+93']] as const) {
        await open(page, 'qv_login', name)
        await look(page, name, last)
        await back(page)
      }
    })

    test('trading', async ({ page }) => {
      await signIn(page)
      await page.getByRole('tab').nth(1).tap()
      const button = (key: string, path = 'features/qv_transaction') =>
        page
          .getByRole('button', { name: say(path, key), exact: true })
          .filter({ visible: true })
          .last()
      await look(page, 'the trading page', '800000.0000 DQ')
      await button('限价委托').tap()
      await look(page, 'the kinds of orders')
      await back(page)
      await page.getByRole('button', { name: 'QV/DQ' }).tap()
      await look(page, 'the market picker', 'HALT')
      await back(page)
      await button('委托记录', 'shared/qv_trade_base').tap()
      await look(page, 'open orders', '14304')
      await page.getByRole('tab', { name: say('features/qv_transaction', '历史委托') }).tap()
      await look(page, 'past orders', 'BTC/DQ')
      await button('the_order_selection', 'shared/qv_common').tap()
      await look(page, 'the filter')
    })

    test('the home page and the chats', async ({ page }) => {
      const text = (name: string, key: string) => say(`features/${name}`, key)
      await signIn(page)
      await page.getByRole('button', { name: text('qv_home', '更多') }).tap()
      await look(page, 'all functions')
      await back(page)
      await page.getByRole('tab').last().tap()
      await look(page, 'the chats', text('qv_parley', 'title_notification_system'))
      await page.getByRole('button', { name: text('qv_parley', '更多') }).tap()
      await look(page, 'the menu')
      await page.getByText(text('qv_parley', '线路诊断')).tap()
      await look(page, 'the line')
      await back(page)
      await page.getByRole('button', { name: text('qv_parley', '联系人') }).tap()
      for (const [tab, last] of [
        ['客户', 'review'],
        ['contract_title_topic', 'BTC'],
        ['contract_title_msg', 'white'],
      ] as const) {
        await page.getByRole('tab', { name: text('qv_parley', tab), exact: true }).tap()
        await look(page, tab, last)
      }
      await page.getByRole('button', { name: text('qv_parley', '添加好友') }).tap()
      await look(page, 'the ways to find friends')
      await page.getByText(text('qv_parley', '我的二维码名片')).tap()
      await look(page, 'the card', 'full')
    })

    test('the markets', async ({ page }) => {
      await signIn(page)
      const text = (key: string) => say('features/qv_market', key)
      const button = (key: string) =>
        page.getByRole('button', { name: text(key), exact: true }).filter({ visible: true })
      await button('futures').last().tap()
      await look(page, 'the contracts on the home tab', text('混合'))
      await button('ranking_title').tap()
      for (const [tab, last] of [
        ['optional', '3X'],
        ['futures', text('永续')],
        ['zones', /^\$/],
        ['spot', 'HALT'],
      ] as const) {
        await page
          .getByRole('tab', { name: text(tab), exact: true })
          .first()
          .tap()
        await look(page, tab, last)
      }
      await button('market_search_hint').tap()
      await look(page, 'hot markets', 'HALT')
      await page.getByRole('textbox').fill('b')
      await look(page, 'found markets', text('永续'))
    })

    test('the contracts', async ({ page }) => {
      await signIn(page)
      const text = (key: string) => say('features/qv_futures', key)
      const button = (name: string | RegExp) => page.getByRole('button', { name }).filter({ visible: true }).first()
      const sheets = async (names: (string | RegExp)[]) => {
        for (const name of names) {
          await button(name).tap()
          await look(page, String(name))
          await back(page)
        }
      }
      await page.getByRole('tab').nth(1).tap()
      const segments = page.getByRole('tablist').filter({ hasText: say('features/qv_transaction', '现货') })
      await segments.getByRole('tab').nth(1).tap()
      await expect(button('ETH/USDT')).toBeVisible()
      await look(page, 'the perpetual contracts', '2160')
      const settings = ['保证金模式', '调整杠杆', '仓位模式'].map(text)
      const other = [text('K线'), text('更多功能'), text('市价委托'), 'ETH/USDT']
      await sheets([...settings, ...other])
      await page.getByText(new RegExp(`^${text('持有仓位')} \\(`)).tap()
      await look(page, 'the positions', '1909.55')
      await page.getByRole('tab').nth(-3).tap()
      await look(page, 'the contracts for difference', '10000.00 USDT')
      await sheets([...settings.slice(0, 2), text('更多功能')])
    })

    test('the wallet', async ({ page }) => {
      await signIn(page)
      await page.getByRole('tab').nth(3).tap()
      const text = (key: string) => say('features/qv_finance', key)
      const account = page.locator('[role=tabpanel]:not([inert])').filter({ visible: true })
      const button = (key: string) => account.getByRole('button', { name: text(key), exact: true })
      await expect(account).toContainText('USDT')
      await offerFinanceTab(page, 'quantitative')
      for (const kind of ['lever', 'management', 'pledge'] as const) await offerFinanceTab(page, kind)
      for (const [tab, last] of [
        ['总览', /\$10\d{3}\./],
        ['现货', 'TRX'],
        ['合约', '2089.55'],
        ['杠杆', '10949'],
        ['理财', '6.8%'],
        ['质押', '4000.4'],
        ['量化', '1200.5000'],
      ] as const) {
        await page
          .getByRole('tab', { name: text(tab), exact: true })
          .first()
          .tap()
        await look(page, tab, last)
      }
      await button('所有策略').tap()
      await look(page, 'the strategies')
      await back(page)
      await page
        .getByRole('tab', { name: text('现货'), exact: true })
        .first()
        .tap()
      await button('现货记录').tap()
      await look(page, 'the statement', / DQ$/)
      await back(page)
      await account.getByRole('button', { name: /^BTC/ }).tap()
      await look(page, 'a coin', '/USDT')
      await back(page)
      await button('充值').tap()
      await look(page, 'the coins for a deposit', 'HALT')
    })

    for (const user of ['full', 'new'] as const)
      test(`the pages of ${user}`, async ({ page }) => {
        await signIn(page, user)
        for (const [module, name, last, params] of pages[user]) {
          await open(page, module, name, params)
          await look(page, name, last)
          await back(page)
        }
      })
  })

test('an open keyboard takes the place of the tab bar, and leaves the order button in view', async ({ page }) => {
  await page.goto('/')
  await page.getByRole('tab', { name: 'Trade' }).tap()
  await page.getByRole('textbox', { name: 'Amount' }).tap()
  await page.setViewportSize({ width: 375, height: 480 })
  await expect(page.getByRole('tab', { name: 'Trade' })).toBeHidden()
  await expect(page.getByRole('button', { name: 'Sign in' })).toBeInViewport({ ratio: 1 })
  await page.setViewportSize({ width: 375, height: 812 })
  await expect(page.getByRole('tab', { name: 'Trade' })).toBeVisible()
})

test('a wide iPhone shows more, a wide Android phone everything larger', async ({ page }) => {
  await page.setViewportSize({ width: 450, height: 900 })
  for (const [platform, size] of [
    ['ios', '10px'],
    ['android', '12px'],
  ] as const) {
    await page.goto(`/?platform=${platform}`)
    await expect(page.getByRole('tab', { name: 'Trade' })).toHaveCSS('font-size', size)
  }
})
