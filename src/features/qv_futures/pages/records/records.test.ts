import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { beforeEach, expect, test } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { signIn, testExchange } from '../../../../../exchange/forTests'
import { decimal, zero } from '../../../../../exchange/world/Ledger'
import { FuturesBillModel } from '../../model/bills'
import { QVBillPageState } from './QVBillPage'

let exchange: Exchange

beforeEach(async () => {
  exchange = testExchange()
  await signIn(exchange)
})

test.each([
  [1, 'futures 1'],
  [2, 'second contract'],
] as const)('all pages of ledger %i explain the balance', async (type, account) => {
  const market = { currency: 'ETH', exchange: 'USDT', futuresAccountType: '1', currencyType: 'usdt' }
  const { list } = new QVBillPageState({ type, ...market }).records
  await list.onRefresh()
  while (list.hasMore) await list.onLoading()

  const { ledger } = exchange.world
  const userId = QVUserInfoManager.sharedInstance.userId ?? ''
  const atFirst = ledger
    .entries(userId)
    .filter((entry) => entry.account === account && entry.coin === 'USDT' && entry.kind === 'opening')
    .reduce((sum, { available = zero }) => sum.plus(available), zero)
  const now = (list.recordList ?? [])
    .filter(({ unit }) => unit === 'USDT')
    .reduce((sum, bill) => sum.plus(decimal(FuturesBillModel.changeAmount1(bill).replace('+', ''))), atFirst)
  const { available, frozen } = ledger.balance(userId, account, 'USDT')
  expect(now.toString()).toBe(available.plus(frozen).toString())
})
