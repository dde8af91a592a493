import { shown } from 'platform/forTests'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { setupClient, signIn, testExchange, testPages } from '../../../../../exchange/forTests'
import { isWhiteMode, type WithdrawAddress } from '../../calls/withdrawal'
import { AddAddressState } from './AddAddressState'
import { AddressList } from './AddressList'
import { changeMode } from './changeMode'
import { edit } from './FinanceWithdrawalAddress'

let exchange: Exchange
let answer: ReturnType<typeof testPages>
beforeEach(async () => {
  exchange = testExchange()
  answer = testPages()
  await setupClient()
  await signIn(exchange)
  exchange.world.codes.send('full@example.com')
})
const saved = () => exchange.world.withdrawals.addressesOf('10001')
const proofs = { password: '123456', dynamicCode: '111111', googleCode: '222222' }

test('an address is saved with the network that the form shows, whatever coin stood there before', async () => {
  const close = vi.fn()
  const page = shown(new AddAddressState('USDT', close))
  await vi.waitFor(() => expect(page.form.chain).toBeDefined())
  page.changeCoin('XRP')
  await vi.waitFor(() => expect(page.form.hasMemo).toBe(true))
  await page.take('rABCDEFGHIJKL_42')
  page.note.text = 'mine'
  const saving = page.save()
  await answer('CommonSecurityValidation', proofs)
  await saving
  expect(close).toHaveBeenCalledWith(true)
  expect(saved().at(-1)).toMatchObject({ coin: 'XRP', chain: 0, address: 'rABCDEFGHIJKL_42', isWhite: true })
})

test('without knowing what its addresses are like, nothing is saved for a coin', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  exchange.trouble({ as: 'html', method: 'getRechargeAddress', times: 2 })
  const page = shown(new AddAddressState('BTC', vi.fn()))
  page.address.text = '1ABCDEFGHIJKLMN'
  page.note.text = 'mine'
  await vi.waitFor(() => expect(page.form.chains).toBeUndefined())
  await page.save()
  expect(saved()).toHaveLength(2)
})

test('an address goes onto the white list, and off it, as the menu says', async () => {
  const book = new AddressList('USDT')
  await book.load()
  const choose = async (text: string) => {
    vi.spyOn(QVActionDialog, 'show').mockImplementation(
      async (items) => items.find((one) => one.text === text)?.identify as never,
    )
    const editing = edit(book, book.value?.[0] as WithdrawAddress)
    await answer('CommonSecurityValidation', proofs)
    await editing
    return [saved()[0]?.isWhite, book.value?.[0]?.isWhite]
  }
  if (book.value?.[0]?.isWhite) await choose('Take off the white list')
  expect(await choose('Put on the white list')).toEqual([true, true])
  expect(await choose('Take off the white list')).toEqual([false, false])
})

test('the white list closes with one code, and opens only with all proofs', async () => {
  const closing = changeMode(true)
  await answer('CommonSecurityValidation', { password: '', dynamicCode: '', googleCode: '222222' })
  await closing
  expect([isWhiteMode(), exchange.world.people.get('10001')?.addressWhiteMode]).toEqual([true, true])
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const opening = changeMode(false)
  await answer('CommonSecurityValidation', { password: '', dynamicCode: '', googleCode: '222222' })
  await opening
  expect(QVUserInfoManager.sharedInstance.userInfo?.addressWhiteMode).toBe('true')

  const { fetch } = globalThis
  vi.stubGlobal('fetch', async (url: string, init?: RequestInit) => {
    const reply = await fetch(url, init)
    if (url.endsWith('setupWhiteAddressMode')) throw new TypeError('The connection broke')
    return reply
  })
  const lost = changeMode(false)
  await answer('CommonSecurityValidation', proofs)
  await lost
  expect(isWhiteMode()).toBe(false)
})
