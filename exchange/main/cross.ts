import type { Method } from '../call'
import { billRows, repayments, signed } from '../shared/marginRecords'
import { crossCoins, marginTransfer } from '../shared/marginTransfers'
import { recordPage } from '../shared/records'
import { inMoney, plain } from '../shared/valuation'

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
    billList: page.map(({ coin, available, balance, time, label }) => ({
      coinName: coin,
      typeName: label,
      changed: signed(available),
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
