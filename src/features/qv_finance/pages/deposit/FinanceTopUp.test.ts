import { shown } from 'platform/forTests'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { General } from 'qv_common/network/General'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { setupClient, signIn, testExchange, testPages } from '../../../../../exchange/forTests'
import { chooseSpotCoin } from '../../actions/pickers'
import { DepositAddress } from './CoinDeposit'
import { FinanceTopUpState } from './FinanceTopUpState'

let exchange: Exchange
let answer: ReturnType<typeof testPages>
beforeEach(async () => {
  exchange = testExchange()
  answer = testPages()
  await setupClient()
  await signIn(exchange)
})

async function topUp(coin: string) {
  const page = shown(new FinanceTopUpState(coin))
  await vi.waitFor(() => expect(page.deposit.address?.reply).toBeDefined())
  return page
}
const addressOf = ({ deposit }: FinanceTopUpState) => deposit.address?.reply?.rechargeAddrs[0]?.value

test('an address that comes late never stands under another network or coin', async () => {
  const page = await topUp('USDT')
  const [ethereum, tron] = page.deposit.info?.linkCoins ?? []
  exchange.trouble({ as: 'wait', method: 'getRechargeAddress', milliseconds: 50 })
  page.deposit.choose(tron)
  page.deposit.choose(ethereum)
  await vi.waitFor(() => expect(addressOf(page)).toMatch(/^0x/))
  await new Promise((go) => setTimeout(go, 80))
  expect(addressOf(page)).toMatch(/^0x/)
  page.changeCoin('BTC')
  expect([page.deposit.address, page.deposit.hasChoice, page.deposit.account]).toEqual([undefined, false, undefined])
  await answer('QVCommonHintDialog')
  await vi.waitFor(() => expect(addressOf(page)).toMatch(/^1/))
})

test('deposits go where the user wants them, and a refusal changes nothing', async () => {
  const { deposit } = await topUp('USDT')
  await vi.waitFor(() => expect(deposit.account).toBe('spot'))
  exchange.trouble({ as: 'refuse', method: 'updateRechargeToConfig' })
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  await deposit.changeAccount('futures')
  expect(deposit.account).toBe('spot')
  await deposit.changeAccount('futures')
  expect(deposit.account).toBe('futures')
  expect(exchange.world.deposits.goesToFutures('10001', 'USDT')).toBe(true)
})

test('an address whose memo is still missing is not shown', async () => {
  const address = new DepositAddress('XRP')
  const rechargeAddrs = [
    { key: 'account', name: 'Account', value: 'rAbc' },
    { key: 'accountMemo', name: 'Memo', value: '' },
  ]
  const ask = vi.spyOn(General, 'ask').mockResolvedValueOnce({ rechargeAddrs, rechargeQRCode: 'rAbc', isEth: false })
  await address.load()
  ask.mockRestore()
  expect([address.failed, address.reply]).toEqual([true, undefined])
  await address.load()
  expect([address.failed, address.reply?.rechargeAddrs.length]).toEqual([false, 2])
})

test('a coin with a memo says that it must go along, while the page shows that coin', async () => {
  const page = await topUp('XRP')
  expect(page.deposit.address?.hasMemo).toBe(true)
  await answer('QVCommonHintDialog')
  // Another coin is picked on a page that covers this one.
  const show = vi.spyOn(QVCommonHintDialog, 'show')
  page.visibleFraction = 0
  page.changeCoin('XRP')
  await vi.waitFor(() => expect(page.deposit.address?.hasMemo).toBe(true))
  page.changeCoin('USDT')
  page.visibleFraction = 1
  await vi.waitFor(() => expect(page.deposit.address?.reply).toBeDefined())
  expect(show).not.toHaveBeenCalled()
})

test('while a coin is picked its data come, so its address is asked for at once', async () => {
  const ask = vi.spyOn(General, 'ask')
  void chooseSpotCoin('topUp')
  await answer('FinanceCoinSearch', 'BTC')
  await topUp('BTC')
  expect(ask.mock.calls.filter(([, method]) => method === 'getCurrencyData')).toHaveLength(1)
})
