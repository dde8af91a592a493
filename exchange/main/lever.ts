import { format } from 'date-fns/format'
import type { Method } from '../call'
import { billRows, pairOf, repayments, signed } from '../shared/marginRecords'
import { recordPage } from '../shared/records'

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
    leverBill: page.map(({ account, coin, available, balance, time, label, reference }) => ({
      id: reference,
      userId: user.userId,
      type: values.billType ?? '',
      billTypeValue: label,
      marketName: pairOf(account),
      coinName: coin,
      changeCoin: signed(available),
      coinBalance: `${balance}`,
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
