import { format } from 'date-fns/format'
import type { Call, Method } from '../call'
import { signed } from '../shared/bookings'
import { leverage, marginMarketOf } from '../shared/leverage'
import { lend, payBack } from '../shared/marginLoans'
import { billRows, pairOf, repayments } from '../shared/marginRecords'
import { recordPage } from '../shared/records'
import { plain } from '../shared/valuation'
import type { Account } from '../world/Ledger'
import { hourlyInterest, marginTerms } from '../world/Loans'

/** What isolated margin orders bring pays back the account's debt. */
export const setRepayState: Method = ({ user, need }) => {
  user.enableRepay = need('enableRepay', 'true', 'false') === 'true'
}

/** BTC/USDT and btcusdt name the same pair; an empty name stands for all. */
const isPair = (pair: string, name = '') =>
  !name || pair.replace('/', '').toLowerCase() === name.replace('/', '').toLowerCase()

export const bill: Method = (call) => {
  const { world, values, user } = call
  const all = billRows(call, 'lever').filter(({ account }) => isPair(pairOf(account), values.marketName))
  const page = recordPage(all, { ...values, start: values.startTime, end: values.endTime }, world.now())
  return {
    leverBill: page.map(({ id, account, coin, change, balance, time, label }) => ({
      id: String(id),
      userId: user.userId,
      type: values.billType ?? '',
      billTypeValue: label,
      marketName: pairOf(account),
      coinName: coin,
      changeCoin: signed(change),
      coinBalance: plain(balance),
      date: time,
      showDate: format(time, 'yyyy-MM-dd HH:mm'),
    })),
  }
}

export const repayList: Method = (call) => {
  const { world, values } = call
  const all = repayments(call, 'lever').filter(({ account }) => isPair(pairOf(account), values.marketName))
  return {
    repayList: recordPage(all, values, world.now()).map(({ account, coin, benJin, liXi, time }) => ({
      marketShow: pairOf(account),
      coinName: coin,
      benJin,
      liXi,
      createTime: time,
    })),
  }
}

/** What the user may borrow of a pair's two coins, and what it costs. */
export const loanInfo: Method = (call) => {
  const lever = leverage(call, marginMarketOf(call))
  const rate = String(marginTerms.dailyInterest)
  return {
    lever,
    auto: [],
    isOpenLoan: true,
    canLoanInCoin: lever.cCanLoanIn,
    canLoanInFiat: lever.fCanLoanIn,
    rateCoinHour: hourlyInterest,
    rateFiatHour: hourlyInterest,
    rateCoin: rate,
    rateFiat: rate,
  }
}

const accountOf = (call: Call): Account => `lever ${marginMarketOf(call).name}`
export const doLoan: Method = (call) => lend(call, accountOf(call), call.need('coin'))
/** It alone asks for no fund password. */
export const doRepayV2: Method = (call) => payBack(call, accountOf(call), call.need('coinName'))
