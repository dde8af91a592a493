import type { Method } from '../call'
import { signed } from '../shared/bookings'
import { lend, payBack } from '../shared/marginLoans'
import { billRows, repayments } from '../shared/marginRecords'
import { crossCoins, marginTransfer } from '../shared/marginTransfers'
import { recordPage } from '../shared/records'
import { inMoney, plain } from '../shared/valuation'
import { hourlyInterest, marginTerms } from '../world/Loans'

const isCoin = (coin: string, name = '') => !name || coin === name.toUpperCase()

/** The account: its risk, and a row for every coin that can be traded on cross margin. */
export const assets: Method = ({ world, user: { userId } }) => {
  const { ledger, loans } = world
  const { rate, status } = loans.risk(userId, 'cross')
  const { money, debt } = loans.sum(userId, 'cross')
  return {
    status: String(status),
    repayLevelShow: rate ?? '-',
    loanIn: plain(debt),
    total: inMoney(world, money).cny,
    totalUsd: inMoney(world, money).usd,
    net: inMoney(world, money.minus(debt)).cny,
    netUsd: inMoney(world, money.minus(debt)).usd,
    list: [...crossCoins(world)].map((coin) => {
      const { available, frozen, borrowed, interest } = ledger.balance(userId, 'cross', coin)
      return {
        key: coin,
        fundType: coin,
        amount: plain(available),
        freeze: plain(frozen),
        loanIn: plain(borrowed),
        overdraft: plain(interest),
        canLoanIn: plain(loans.canBorrow(userId, 'cross', coin)),
        canTransferOut: plain(loans.canTakeOut(userId, 'cross', coin)),
        amountToCny: inMoney(world, available.plus(frozen).times(world.worth(coin))).cny,
      }
    }),
  }
}

export const doTransferIn: Method = (call) => marginTransfer(call, 'cross', false)
export const doTransferOut: Method = (call) => marginTransfer(call, 'cross', true)

export const billV2: Method = (call) => {
  const { world, values } = call
  const all = billRows(call, 'cross').filter(({ coin }) => isCoin(coin, values.coin))
  const page = recordPage(all, { ...values, start: values.startTime, end: values.endTime }, world.now())
  return {
    billList: page.map(({ coin, change, balance, time, label }) => ({
      coinName: coin,
      typeName: label,
      changed: signed(change),
      balance: plain(balance),
      createTime: time,
    })),
  }
}

export const repayList: Method = (call) => {
  const { world, values } = call
  const all = repayments(call, 'cross').filter(({ coin }) => isCoin(coin, values.coinName))
  return {
    repayList: recordPage(all, values, world.now()).map(({ coin, benJin, liXi, time }) => ({
      coinName: coin,
      benJin,
      liXi,
      repayDate: time,
    })),
  }
}

/** What the user may borrow of a coin, and what it costs. */
export const loanInfo: Method = ({ world, user: { userId }, need }) => {
  const coin = need('coin').toUpperCase()
  const { available, borrowed } = world.ledger.balance(userId, 'cross', coin)
  return {
    key: coin,
    amount: plain(available),
    canLoanIn: plain(world.loans.canBorrow(userId, 'cross', coin)),
    hasLoanIn: plain(borrowed),
    rate: String(marginTerms.dailyInterest),
    rateHour: hourlyInterest,
  }
}

/** What the account has and owes of a coin. */
export const getCrossAsset: Method = ({ world, user: { userId }, need }) => {
  const coin = need('coins').toUpperCase()
  const { available, frozen, borrowed, interest } = world.ledger.balance(userId, 'cross', coin)
  return {
    [coin.toLowerCase()]: {
      id: coin,
      userId,
      status: String(world.loans.risk(userId, 'cross').status),
      amount: plain(available),
      freeze: plain(frozen),
      loanIn: plain(borrowed),
      overdraft: plain(interest),
    },
  }
}

export const doLoan: Method = (call) => lend(call, 'cross', call.need('coin'))
export const doRepay: Method = (call) => payBack(call, 'cross', call.need('coin'), { isSafe: true })
