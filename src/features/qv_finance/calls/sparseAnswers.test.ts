import { General } from 'qv_common/network/General'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../exchange/exchange'
import { setupClient, signIn, testExchange } from '../../../../exchange/forTests'
import { requestSpotCurrencyList } from './CoinBalance'
import { requestIsolatedLeverAccountList } from './margin'
import { requestMoneyRecords } from './moneyRecords'
import { requestPledgeOrderList } from './pledge'
import { requestProductList } from './product'
import { requestWithdrawAddress } from './withdrawal'

let exchange: Exchange
beforeEach(async () => {
  exchange = testExchange()
  await setupClient()
  await signIn(exchange, 'new')
})

const page = { pageIndex: '1', pageSize: '20', dataType: '0' }

test.each(['null', 'missing'] as const)(
  'who has nothing is told so by an answer in which lists are %s',
  async (absent) => {
    exchange.trouble({ as: 'sparse', absent, times: 1e9 })
    const records = () =>
      Promise.all([
        requestWithdrawAddress('BTC'),
        requestMoneyRecords('toUp', 'XRP', page),
        requestPledgeOrderList('borrowing', page),
      ])
    expect(await records()).toEqual([[], [], []])
    expect((await requestSpotCurrencyList())?.map(({ currencyType }) => currencyType)).toContain('BTC')
    expect(await requestIsolatedLeverAccountList()).not.toHaveLength(0)
    // A proxy in the exchange's place says nothing about what the user has.
    vi.spyOn(console, 'warn').mockImplementation(() => {})
    exchange.trouble({ as: 'html', times: 3 })
    expect(await records()).toEqual([undefined, undefined, undefined])
  },
)

test('a savings product that says little stands beside the others, and one that says nothing is left out', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const usdt = { fundsType: 1, coinName: 'usdt', showName: 'USDT' }
  const answer = (records?: object[]) =>
    vi.spyOn(General, 'ask').mockImplementationOnce(async (_host, _method, _params, read) => read({ records }))
  answer([usdt, { fundsType: 2 }])
  expect(await requestProductList()).toEqual([expect.objectContaining({ ...usdt, amount: '0', lastIncome: '0' })])
  for (const records of [undefined, [], [{ fundsType: 2 }]]) {
    answer(records)
    await expect(requestProductList()).rejects.toThrow()
  }
})
