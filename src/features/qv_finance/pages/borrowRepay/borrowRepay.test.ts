import { shown } from 'platform/forTests'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../../exchange/exchange'
import { fakePauses, setupClient, signIn, testExchange, testPages } from '../../../../../exchange/forTests'
import { decimal } from '../../../../../exchange/world/Ledger'
import { FinanceBorrowRepayState } from './FinanceBorrowRepayState'
import { crossLoans, isolatedLoans, type LoanAccount } from './loans'

const hour = 3600_000
const proofs = { password: '123456', dynamicCode: '', googleCode: '' }

let exchange: Exchange
let answer: ReturnType<typeof testPages>
const open: FinanceBorrowRepayState[] = []
beforeEach(async () => {
  exchange = testExchange()
  answer = testPages()
  await setupClient()
  await signIn(exchange)
})
afterEach(() => {
  for (const page of open.splice(0)) page.unmount()
})

async function forms(account: LoanAccount) {
  const page = shown(new FinanceBorrowRepayState({ account, type: 'borrow' }))
  open.push(page)
  await vi.waitFor(() => expect(page.borrowing.figures && page.repaying.figures).toBeDefined())
  return page
}

test.each([
  ['cross', () => crossLoans('USDT')],
  ['isolated', () => isolatedLoans('BTC', 'USDT')],
])('%s: "max" pays back all, also when an hour has begun since the page was opened', async (_, account) => {
  const page = await forms(account())
  const { borrowing, repaying } = page
  for (const form of [borrowing, repaying]) form.choose('USDT')
  expect(borrowing.canConfirm).toBe(false)
  borrowing.amount.text = '1000'
  const lent = page.confirm(borrowing)
  await answer('CommonSecurityValidation', proofs)
  await lent
  expect([borrowing.amount.text, borrowing.chosen?.borrowed, repaying.max]).toEqual(['', '1000', '1000.02'])

  exchange.world.clock.advance(hour)
  await repaying.takeAll()
  expect(repaying.amount.text).toBe('1000.04')
  // It begins anew before the user confirms.
  exchange.world.clock.advance(hour)
  await repaying.renew()
  expect(repaying.amount.text).toBe('1000.06')
  const paid = page.confirm(repaying)
  if (!repaying.account.isPair) await answer('CommonSecurityValidation', proofs)
  await paid
  expect([repaying.chosen?.debt, borrowing.chosen?.borrowed]).toEqual(['0', '0'])
})

test.each([
  ['cross', () => crossLoans('BTC')],
  ['isolated', () => isolatedLoans('BTC', 'USDT')],
])(
  '%s: "max" borrows what can be borrowed now, and follows the price until the user confirms',
  async (kind, account) => {
    const page = await forms(account())
    const { borrowing } = page
    const { ledger } = exchange.world
    const deposit = () =>
      ledger.enter('10001', kind === 'cross' ? 'cross' : 'lever BTC/USDT', 'BTC', 'deposit', { available: decimal(1) })
    const limit = Number(borrowing.max)
    deposit()
    await borrowing.takeAll()
    expect(Number(borrowing.amount.text)).toBeCloseTo(limit + 2, 1)
    deposit()
    await borrowing.renew()
    expect(Number(borrowing.amount.text)).toBeCloseTo(limit + 4, 1)
    const asked = borrowing.amount.text
    const lent = page.confirm(borrowing)
    deposit()
    await borrowing.renew()
    expect(borrowing.amount.text).toBe(asked)
    await answer('CommonSecurityValidation', proofs)
    await lent
    expect([borrowing.amount.text, Number(borrowing.chosen?.borrowed)]).toEqual(['', Number(asked)])
  },
)

test('who sets a fund password on another device is refused once, and then asked for it', async () => {
  const user = exchange.world.people.get('10001')
  if (!user) throw new Error('There is nobody')
  const { fundPassword } = user
  user.fundPassword = ''
  await signIn(exchange)
  user.fundPassword = fundPassword
  const page = await forms(crossLoans('USDT'))
  const { borrowing } = page
  borrowing.amount.text = '1000'
  await page.confirm(borrowing)
  expect(borrowing.amount.text).toBe('1000')
  await vi.waitFor(() => expect(QVUserInfoManager.sharedInstance.user.isHadSecurePassword).toBe('1'))
  const lent = page.confirm(borrowing)
  await answer('CommonSecurityValidation', proofs)
  await lent
  expect(borrowing.amount.text).toBe('')
})

test('after a refusal "max" follows the limit again, also one that came meanwhile', async () => {
  const page = await forms(crossLoans('BTC'))
  const { borrowing } = page
  await borrowing.takeAll()
  const before = borrowing.amount.text
  exchange.trouble({ as: 'refuse', method: 'doLoan' })
  const lent = page.confirm(borrowing)
  exchange.world.ledger.enter('10001', 'cross', 'BTC', 'deposit', { available: decimal(1) })
  await borrowing.renew()
  expect(borrowing.amount.text).toBe(before)
  await answer('CommonSecurityValidation', proofs)
  await lent
  expect(Number(borrowing.amount.text)).toBeCloseTo(Number(before) + 2, 1)
})

test('nothing is sent above the limit, without the fund password, or twice', async () => {
  const page = await forms(crossLoans('USDT'))
  const form = page.borrowing
  form.amount.text = form.max
  expect(form.canConfirm).toBe(true)
  form.amount.text = String(Number(form.max) + 1)
  expect(form.canConfirm).toBe(false)
  form.amount.text = '10'
  const sent = page.confirm(form)
  await page.confirm(form)
  await answer('CommonSecurityValidation')
  await sent
  expect([form.amount.text, form.chosen?.borrowed]).toEqual(['10', '0'])
})

test('a late answer from before a loan does not bring the old figures back', async () => {
  const page = await forms(isolatedLoans('BTC', 'USDT'))
  const form = page.borrowing
  form.choose('USDT')
  exchange.trouble({ as: 'wait', method: 'loanInfo', milliseconds: 100 })
  const late = form.renew()
  form.amount.text = '10'
  const sent = page.confirm(form)
  await answer('CommonSecurityValidation', proofs)
  await sent
  await late
  expect(form.chosen?.borrowed).toBe('10')
})

test('without an answer the figures say what became of a loan as soon as they can be had, and nothing is sent again', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const page = await forms(isolatedLoans('BTC', 'USDT'))
  const form = page.repaying
  form.choose('USDT')
  exchange.world.loans.borrow('10001', 'lever BTC/USDT', 'USDT', decimal(50))
  for (const method of ['doRepayV2', 'getBorrowStats']) exchange.trouble({ as: 'html', method })
  form.amount.text = '20'
  fakePauses()
  await page.confirm(form)
  await answer('QVCommonHintDialog')
  expect(form.figures).toBeUndefined()
  await vi.advanceTimersByTimeAsync(3000)
  await form.settled()
  expect([form.amount.text, form.chosen?.debt]).toEqual(['20', '50.001'])
})

test('another coin keeps the typed amount, another pair or side does not', async () => {
  const cross = await forms(crossLoans('USDT'))
  cross.borrowing.amount.text = '5'
  cross.change(cross.borrowing, crossLoans('BTC'))
  expect([cross.borrowing.coin, cross.borrowing.amount.text, cross.repaying.coin]).toEqual(['BTC', '5', 'USDT'])
  const pair = await forms(isolatedLoans('BTC', 'USDT'))
  pair.borrowing.amount.text = '5'
  pair.borrowing.choose('USDT')
  expect(pair.borrowing.amount.text).toBe('')
  pair.borrowing.amount.text = '5'
  pair.change(pair.borrowing, isolatedLoans('ETH', 'USDT'))
  expect([pair.borrowing.coin, pair.borrowing.amount.text]).toEqual(['ETH', ''])
})
