import { shown } from 'platform/forTests'
import type { PageState } from 'platform/PageState'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { TabController } from 'qv_common/widgets/TabController'
import { spotPrices } from 'qv_trade_base/common/spotPrices'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { fakePauses, setupClient, signIn, testExchange, testPages } from '../../../../../exchange/forTests'
import { type PledgeRecordDetailModel, requestPledgeOrderList, requestPledgeRecordDetail } from '../../calls/pledge'
import { pledgeHistories } from '../records/pledgeRecords'
import { FinancePledgeAdjustState } from './FinancePledgeAdjust'
import { FinancePledgeBorrowState } from './FinancePledgeBorrowState'
import { FinancePledgeRepayState } from './FinancePledgeRepay'
import { repaymentDay } from './PledgeOrderItem'

let exchange: Exchange
let answer: ReturnType<typeof testPages>
const open: PageState[] = []
beforeEach(async () => {
  exchange = testExchange()
  exchange.world.clock.stop()
  exchange.world.marketNamed('BTC/DQ').set(200000)
  answer = testPages()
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

const firstPage = { pageIndex: '1', pageSize: '20', dataType: '0' }
const newest = async () => (await requestPledgeOrderList('borrowing', firstPage))?.[0]

async function loanForm() {
  const tabs = new TabController()
  const form = opened(new FinancePledgeBorrowState({ tabs }))
  await vi.waitFor(() => expect(form.available).toBe('2.5'))
  await vi.waitFor(() => expect(spotPrices().of('tnxbtcdq').last).toBe('200000.00'))
  await vi.waitFor(() => expect(spotPrices().of('tnxusdtdq').last).not.toBe('--'))
  const type = (side: 'borrowed' | 'pledged', text: string) => {
    form[side].text = text
    form.type(side)
    return [form.borrowed.text, form.pledged.text]
  }
  return { form, tabs, type }
}

test('each amount gives the other, follows the price, and the exchange accepts the two', async () => {
  const { form, type } = await loanForm()
  expect([form.pledge?.coinName, form.offer?.coinName, form.offer?.pledgeDay]).toEqual(['BTC', 'USDT', '7'])
  expect(type('pledged', '1')).toEqual(['16250.00000000', '1'])
  expect(type('borrowed', '10000')).toEqual(['10000', '0.61538462'])
  expect(form.interest).toBe('25.20000000')
  exchange.world.marketNamed('BTC/DQ').set(210000)
  await spotPrices().reload()
  expect(form.pledged.text).toBe('0.58608059')
  expect(await form.submit()).toBe('done')
  expect([form.borrowed.text, form.pledged.text, form.available]).toEqual(['', '', '1.91391941'])
  expect(await newest()).toMatchObject({ borrowNumber: '10000', pledgeRate: '65.00%', status: '1' })
})

test('nothing goes beyond what there is or what is lent, and coins that do not go together lend nothing', async () => {
  const { form, tabs, type } = await loanForm()
  expect(type('pledged', '99')).toEqual(['40625.00000000', '2.50000000'])
  expect(type('borrowed', '99999')).toEqual(['40625.00000000', '2.50000000'])
  expect(form.canSubmit).toBe(true)
  // What was typed stays when the limit falls.
  exchange.world.marketNamed('BTC/DQ').set(190000)
  await spotPrices().reload()
  expect([form.borrowed.text, form.most, form.canSubmit]).toEqual(['40625.00000000', '38593.75000000', false])
  exchange.world.marketNamed('BTC/DQ').set(200000)
  await spotPrices().reload()
  expect(form.canSubmit).toBe(true)
  type('borrowed', '99')
  expect(form.canSubmit).toBe(false)
  expect(type('borrowed', '')).toEqual(['', ''])
  type('borrowed', '500')
  tabs.select(1)
  expect(form.borrowed.text).toBe('')
  // Who borrows what is pledged pledges another coin.
  form.chooseCoin('ETH')
  form.choosePledge(form.terms?.pledgeCoinList.find(({ coinName }) => coinName === 'ETH') as never)
  form.chooseCoin('USDT')
  form.chooseCoin('ETH')
  expect(form.pledge?.coinName).toBe('BTC')
  form.choosePledge(form.terms?.pledgeCoinList.find(({ coinName }) => coinName === 'QV') as never)
  type('pledged', '100')
  expect([form.quota, form.rates?.initialPledgeRate, form.canSubmit]).toEqual([undefined, '50%', false])
})

test('a refused offer is told once, however often it is asked for', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const show = vi.spyOn(CommonToast, 'show')
  exchange.trouble({ as: 'refuse', method: 'getPledgeCoinAndBorrowCoinList', times: 2 })
  const form = opened(new FinancePledgeBorrowState({ tabs: new TabController() }))
  await vi.waitFor(() => expect(show).toHaveBeenCalled())
  await form.offers.load()
  expect(show).toHaveBeenCalledOnce()
  expect(await form.offers.load()).toBe(true)
})

test('without an answer the form offers to look at the loans, and sends nothing again', async () => {
  fakePauses()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const { form, tabs, type } = await loanForm()
  const before = exchange.world.pledges.all.length
  exchange.trouble({ as: 'html', method: 'pledgeBorrowCoin' })
  exchange.trouble({ as: 'refuse', method: 'getUserAssets' })
  type('borrowed', '1000')
  expect(await form.submit()).toBe('unknown')
  await answer('QVCommonHintDialog')
  expect([form.borrowed.text, tabs.index, form.available]).toEqual(['1000', 0, '--'])
  await vi.advanceTimersByTimeAsync(3000)
  await vi.waitFor(() => expect(form.available).toBe('2.5'))
  expect(exchange.world.pledges.all.length - before).toBeLessThan(2)
})

async function detailOfNewest(): Promise<PledgeRecordDetailModel> {
  const detail = await requestPledgeRecordDetail((await newest())?.orderNo ?? '')
  if (!detail) throw new Error('There is no loan')
  return detail
}

test('a pledge is added to and taken from up to its limit, and "max" pays back all of the loan', async () => {
  const { form, type } = await loanForm()
  type('borrowed', '10000')
  await form.submit()
  const close = vi.fn()
  const adjust = async (kind: 'add' | 'remove', amount?: string) => {
    const detail = await detailOfNewest()
    const page = opened(new FinancePledgeAdjustState({ kind, detail, close, tabs: new TabController() }))
    page.amount.text = `${page.limit}1`
    expect(page.canSubmit).toBe(false)
    page.amount.text = amount ?? page.limit
    expect([page.canSubmit, await page.submit()]).toEqual([true, 'done'])
  }
  await adjust('add', '0.2')
  expect((await newest())?.pledgeRate).toBe('49.06%')
  await adjust('remove')
  expect((await newest())?.pledgeRate).toBe('65.00%')
  const page = opened(new FinancePledgeRepayState({ detail: await detailOfNewest(), close }))
  exchange.trouble({ as: 'refuse', method: 'pledgeRecordDetail', times: 2 })
  page.detail = { ...page.detail, totalLiability: '--' }
  await page.takeAll()
  expect(page.amount.text).toBe('')
  // An hour begins before "max" is tapped.
  exchange.world.clock.advance(3600_000)
  await page.takeAll()
  expect(page.amount.text).toBe('10000.3')
  await page.submit()
  expect(close).toHaveBeenCalledTimes(3)
  const [last] = (await requestPledgeOrderList('completed', firstPage)) ?? []
  expect(last).toMatchObject({ borrowNumber: '10000', interests: '0.3', status: '2' })
})

test('every history can be read to its end', async () => {
  const lengths = Object.values(pledgeHistories).map(async (create) => {
    const list = create()
    await list.onRefresh()
    while (list.hasMore) await list.onLoading()
    return list.recordList?.length
  })
  expect(await Promise.all(lengths)).toEqual([46, 84, 42, 2])
})

test.each([
  ['2023-01-31 10:20:30', '30', '2023-3-2'],
  ['2023-12-25 08:00:00', '7', '2024-1-1'],
  ['--', '7', '--'],
  ['2023-12-25', '--', '--'],
])('a loan of %s for %s days is due on %s', (borrowDate, borrowCycle, day) =>
  expect(repaymentDay({ borrowDate, borrowCycle })).toBe(day),
)
