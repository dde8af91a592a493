import type { Call, Method } from '../../call'
import { signed } from '../../shared/bookings'
import { recordPage } from '../../shared/records'
import { inMoney, plain } from '../../shared/valuation'
import { isAbove, zero } from '../../world/Ledger'
import { readNumber } from '../../world/readNumber'

/** What can be saved, with what the user holds of it and has earned. */
export const financialList: Method = ({ world, user: { userId } }) => {
  const { wealth, ledger } = world
  return {
    records: wealth.products.map(({ id, coin, yearRate }) => {
      const amount = ledger.balance(userId, 'wealth', coin).available
      const [ever, today] = [wealth.changes(userId, coin), wealth.changes(userId, coin, wealth.today)]
      const worth = (of: typeof zero) => inMoney(world, of.times(world.worth(coin)))
      const [total, last] = [worth(ever.income), worth(today.income)]
      return {
        fundsType: id,
        coinName: coin.toLowerCase(),
        showName: coin,
        yearRate,
        amount: Number(plain(amount)),
        amountToCny: Number(worth(amount).cny),
        precision: world.coins.get(coin)?.digits,
        jxAmount: plain(wealth.earning(userId, coin)),
        todayDeposit: plain(today.saved),
        todayWithdraw: plain(today.takenOut),
        // It came at midnight for the day before.
        lastIncome: Number(plain(today.income)),
        totalIncome: plain(ever.income),
        totalIncomeTobtc: total.btc,
        totalIncomeTodq: total.cny,
        totalIncomeTousdt: total.usd,
        lastIncomeTobtc: last.btc,
        lastIncomeTodq: last.cny,
        lastIncomeTousdt: last.usd,
      }
    }),
  }
}

const asked = ({ world, need }: Call) =>
  [world.wealth.productOf(need('fundsType')), readNumber(need('amount'), 8)] as const

export const doDeposit: Method = (call) => {
  call.world.wealth.save(call.user.userId, ...asked(call))
  call.message = { zh: '存入成功', en: 'Subscribed' }
}

export const doWithdraw: Method = (call) => {
  call.world.wealth.takeOut(call.user.userId, ...asked(call))
  call.message = { zh: '取出成功', en: 'Redeemed' }
}

const names: Record<string, [zh: string, en: string]> = {
  1: ['存入', 'Subscribed'],
  2: ['取出', 'Redeemed'],
  3: ['收益', 'Income'],
}

/** The statement of the savings. The type 1 asks for what came in, 2 for what went out, 3 for the income. */
export const financialBill: Method = ({ world, user: { userId }, values, need, isChinese }) => {
  const type = need('billType', '1', '2', '3')
  const { wealth } = world
  const rows = wealth.products
    .filter(({ id }) => !values.fundsType || String(id) === values.fundsType)
    .flatMap(({ coin }) => {
      let balance = zero
      return wealth.entries(userId, coin).map(({ kind, time, available = zero }) => {
        balance = balance.plus(available)
        const own = kind === 'income' ? '3' : isAbove(available) ? '1' : '2'
        return { coin, time, change: available, balance, type: own }
      })
    })
  const wanted = rows.filter((row) => row.type === type).map((row, index) => ({ ...row, id: index + 1 }))
  const page = recordPage(wanted, { ...values, start: values.startTime, end: values.endTime }, world.now())
  return {
    billList: page.map(({ id, coin, time, change, balance }) => ({
      id,
      createTime: time,
      typeName: names[type]?.[isChinese ? 0 : 1],
      showCoin: coin,
      showChangeAmount: `${signed(change)} ${coin}`,
      balance: `${plain(balance)} ${coin}`,
      type: Number(type),
    })),
  }
}
