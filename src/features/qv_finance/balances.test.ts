import { shown } from 'platform/forTests'
import type { PageState } from 'platform/PageState'
import { moveMoney } from 'qv_common/network/moveMoney'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { setupClient, signIn, testExchange, testPages } from '../../../exchange/forTests'
import { type CoinBalance, requestUserAssets } from './calls/CoinBalance'
import { type ProductAsset, requestProductList } from './calls/product'
import { FinanceBorrowRepayState } from './pages/borrowRepay/FinanceBorrowRepayState'
import { crossLoans } from './pages/borrowRepay/loans'
import { FinanceManagementPurchaseState } from './pages/savings/FinanceManagementPurchaseState'
import { CoinAmountsState } from './pages/spot/FinanceSpotDetails'
import { FinanceTransferState } from './pages/transfer/FinanceTransferState'
import { FinanceWithdrawalState } from './pages/withdrawal/FinanceWithdrawalState'

const open: PageState[] = []
beforeEach(async () => {
  const exchange = testExchange()
  testPages()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  await setupClient()
  await signIn(exchange)
})
afterEach(() => {
  for (const page of open.splice(0)) page.unmount()
})

function opened<S extends PageState>(state: S): S {
  const page = shown(state)
  open.push(page)
  return page
}

const usdt = <T extends object>(rows: readonly T[] | undefined, name: keyof T) =>
  rows?.find((row) => row[name] === 'USDT') as T

/** Pages with what they say the user has in USDT. */
const pages: Record<string, () => Promise<() => string | undefined>> = {
  async transfer() {
    const page = opened(new FinanceTransferState({ type: 'diffAccount', currencyType: 'USDT' }, () => {}))
    return () => page.form.available(false)
  },
  async withdrawal() {
    const page = opened(new FinanceWithdrawalState('USDT'))
    return () => page.available
  },
  async savings() {
    const product = usdt<ProductAsset>(await requestProductList(), 'showName')
    const page = opened(new FinanceManagementPurchaseState({ type: 'deposit', product }))
    return () => page.available
  },
  async coin() {
    const page = opened(new CoinAmountsState(usdt<CoinBalance>(await requestUserAssets(), 'currencyType')))
    return () => page.coin.value?.available
  },
  async loan() {
    const page = opened(new FinanceBorrowRepayState({ account: crossLoans('USDT'), type: 'repay' }))
    return () => page.repaying.chosen?.available
  },
}

test.each(Object.entries(pages))(
  'the %s page shows no old balance when a payment ends without an answer that another page has sent',
  async (name, openPage) => {
    const read = await openPage()
    await vi.waitFor(() => expect(Number(read())).toBeGreaterThan(0))
    const before = Number(read())
    const { fetch } = globalThis
    vi.stubGlobal('fetch', async (url: string, init?: RequestInit) => {
      const answer = await fetch(url, init)
      if (url.endsWith('doTransferIn')) throw new TypeError('The connection broke')
      return answer
    })
    expect(await moveMoney('cross', 'doTransferIn', { coin: 'USDT', amount: '1000' })).toBe('unknown')
    expect(Number(read())).not.toBe(before)
    await vi.waitFor(() => expect(Number(read())).toBe(before + (name === 'loan' ? 1000 : -1000)))
  },
)
