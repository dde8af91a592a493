import { shown } from 'platform/forTests'
import { spotPrices } from 'qv_trade_base/common/spotPrices'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import { beforeEach, expect, test, vi } from 'vitest'
import { testExchange } from '../../../../exchange/forTests'
import { QVTransactionProvider } from '../stores/QVTransactionProvider'
import { QVMarketGridViewState } from './QVMarketGridView'

beforeEach(async () => {
  testExchange()
  await new QVTransactionProvider().requestTransPair()
})

test.each<[string | undefined, TransactionCategory, string[]]>([
  ['ETH', 'spot', ['tnxethdq', 'tnxethusdt']],
  ['ETH', 'futures', []],
  [undefined, 'spot', []],
])('the grid of %s for %s has the markets %j, with live prices', async (currency, type, symbols) => {
  const page = shown(new QVMarketGridViewState({ currency, type }))
  await vi.waitFor(() => expect(page.marketList.map(({ symbol }) => symbol)).toEqual(symbols))
  for (const symbol of symbols) await vi.waitFor(() => expect(Number(spotPrices().of(symbol).last)).toBeGreaterThan(0))
  page.unmount()
})
