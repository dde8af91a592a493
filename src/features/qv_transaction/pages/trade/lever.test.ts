import { shown } from 'platform/forTests'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { overlay } from 'qv_common/widgets/overlay'
import { Localized } from 'qv_localizable/Localized'
import { homeTabs } from 'qv_module_service/homeTabs'
import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { registerFeatureModule } from 'qv_module_service/registry'
import { QVTransPairsModelEx } from 'qv_trade_base/utils/database_api'
import { QVTransactionConfig } from 'qv_trade_base/utils/QVTransactionConfig'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { signIn, testExchange } from '../../../../../exchange/forTests'
import { assets } from '../../../../../exchange/main/cross'
import { getLeverFunds } from '../../../../../exchange/main/vip/leverFunds'
import { tradeSpotMarket } from '../../actions/tradePage'
import { tradingTab } from '../../model/constant'
import { QVTransactionProvider } from '../../stores/QVTransactionProvider'
import { changeCategory, changeTradeType, renewAccount } from './changes'
import { createOrderOnTap } from './createOrder'
import { amountInputOnChange, priceInputOnChange } from './input'
import { changeLeverType } from './leverTaps'
import { canTransAmount, spendableWithDecimal } from './limits'
import { QVTransactionPageState } from './QVTransactionPageState'
import { reloadUserData } from './reload'

let exchange: Exchange
let page: QVTransactionPageState
const me = '10001'
const config = () => QVTransactionConfig.shareInstance
const call = () => ({ world: exchange.world, user: exchange.world.people.get(me), values: {} }) as never

/** What the page asks of the finance module. */
class Finance extends QVFeatureModule {
  readonly moduleName = 'qv_finance'
  override readonly interfaces = {
    getSpotCurrencyInfo: async () => ({}),
    getIsolatedLeverCurrencyInfo: async (coin: string, market: string): Promise<object | null | undefined> =>
      (getLeverFunds(call()) as { levers: { showName: string }[] }).levers.find(
        ({ showName }) => showName === `${coin}/${market}`,
      ),
    getCrossLeverCurrencyInfo: async () =>
      Object.fromEntries((assets(call()) as { list: { key: string }[] }).list.map((row) => [row.key, row])),
  }
}
const finance = new Finance()
registerFeatureModule('qv_finance', finance)

tradingTab.shown = ['spot', 'lever']

beforeEach(async () => {
  exchange = testExchange()
  Localized.changeLocale('zh')
  const user = exchange.world.people.get(me)
  if (user) user.tradeAuthenType = '1'
  await signIn(exchange)
  config().changeAutoBorrowState(undefined)
  await new QVTransactionProvider().requestTransPair()
  const pair = await QVTransPairsModelEx.getTransPairs('BTC', 'USDT')
  if (!pair) throw new Error('There is no BTC/USDT')
  page = shown(new QVTransactionPageState(pair))
  await changeCategory(page, 'lever')
  changeTradeType(page, false)
  await vi.waitFor(() => expect(page.market.account.isKnown).toBe(true))
})
afterEach(() => page.unmount())

function write(price: string, amount: string): void {
  const { order } = page.market
  order.priceInputController.text = price
  priceInputOnChange(page.market)
  order.amountInputController.text = amount
  amountInputOnChange(page.market)
}
const borrowed = () => `${exchange.world.ledger.balance(me, 'lever BTC/USDT', 'BTC').borrowed}`
const placed = () => exchange.world.spot.of(me)[0]

test('each kind of margin has its own money, and automatic loans add what can be borrowed', async () => {
  expect([spendableWithDecimal(page.market), canTransAmount(page.market)]).toEqual(['0.4000', '0.4000'])
  config().changeAutoBorrowState('autoBorrow')
  const loan = Number(page.market.account.currencyCanLoanIn)
  expect(loan).toBeGreaterThan(1)
  expect(Number(canTransAmount(page.market))).toBeCloseTo(0.4 + loan, 4)
  config().changeAutoBorrowState('autoRepay')
  expect(canTransAmount(page.market)).toBe('0.4000')

  await changeLeverType(page, 'cross')
  await vi.waitFor(() => expect(page.market.account).toMatchObject({ category: 'crossLever', isKnown: true }))
  expect(canTransAmount(page.market)).toBe('0.5000')
})

test.each([
  ['without an isolated account is not', null, true],
  ['whose account could not be had is', undefined, false],
])('a pair %s asked about again and again', async (_, answer, isKnown) => {
  const ask = vi.spyOn(finance.interfaces, 'getIsolatedLeverCurrencyInfo').mockResolvedValue(answer)
  renewAccount(page)
  const { account } = page.market
  await reloadUserData(page)
  expect(account).toMatchObject({ isKnown, currencyAvailable: '--' })
  ask.mockRestore()
})

test('the chart of a margin market leads back to the order that was being written', async () => {
  vi.stubGlobal('history', { go() {} })
  const { order } = page.market
  await tradeSpotMarket({ currency: 'BTC', exchange: 'USDT', category: 'lever', tradeType: 'sell' })
  expect([page.pageCategory, page.market.order === order]).toEqual(['lever', true])
})

test('an order beyond the balance asks before it borrows, and tells the exchange first', async () => {
  config().changeAutoBorrowState('autoBorrow')
  write('30000', '1')
  await createOrderOnTap(page)
  const before = placed()
  const ask = vi.spyOn(QVCommonHintDialog, 'showDefaultWithIcon').mockResolvedValueOnce(false)
  await createOrderOnTap(page)
  const content = '确认借入 0.6BTC 卖出 1BTC 吗？\n借款成功后将产生利息，请及时偿还。'
  expect(ask).toHaveBeenCalledWith({ content })
  expect(placed()).toBe(before)
  expect(page.market.order.isCreateOrderOnConfirm).toBe(true)

  ask.mockResolvedValueOnce(true)
  await createOrderOnTap(page)
  expect(placed()).toMatchObject({ account: 'lever BTC/USDT', borrows: true, repays: false, status: '3' })
  expect(borrowed()).toBe('0.6')
  expect(QVUserInfoManager.sharedInstance.userInfo).toMatchObject({ enableExpress: 'true', enableRepay: 'false' })
  await reloadUserData(page)
  expect(Number(page.market.account.repayLeverShow)).toBeGreaterThan(100)
})

test('a confirmed order is placed also when the user goes on while the exchange is told of the loans', async () => {
  homeTabs.chosen = 'trans'
  config().changeAutoBorrowState('autoRepay')
  write('30000', '0.1')
  await createOrderOnTap(page)
  const before = placed()
  exchange.trouble({ as: 'wait', method: 'setRepayState', milliseconds: 50 })
  const confirmed = createOrderOnTap(page)
  await new Promise((done) => setTimeout(done, 20))
  homeTabs.chosen = 'home'
  page.visibleFraction = 0
  await confirmed
  expect(placed()).not.toBe(before)
  expect(placed()).toMatchObject({ repays: true })
})

test('when the exchange takes over only a part of the choice, no order is sent and that part is shown', async () => {
  config().changeAutoBorrowState('borrowRepay')
  write('30000', '0.1')
  await createOrderOnTap(page)
  const before = placed()
  exchange.trouble({ as: 'refuse', method: 'setExpressState' })
  await createOrderOnTap(page)
  expect(placed()).toBe(before)
  expect(config().borrowType).toBe('autoRepay')
  expect(overlay.content.text).toBe('自动借还设置未能更改，订单未提交')
  expect(page.market.order.isCreateOrderOnConfirm).toBe(true)

  // What was set without an answer is set.
  config().changeAutoBorrowState('borrowRepay')
  const { fetch } = globalThis
  vi.stubGlobal('fetch', async (url: string, init?: RequestInit) => {
    const answer = await fetch(url, init)
    if (url.endsWith('setExpressState')) throw new TypeError('The connection broke')
    return answer
  })
  await createOrderOnTap(page)
  expect(placed()).toMatchObject({ borrows: true, repays: true })
  expect(placed()).not.toBe(before)
})
