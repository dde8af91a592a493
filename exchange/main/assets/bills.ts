import { format } from 'date-fns/format'
import type { Call, Method } from '../../call'
import { type Booking, bookings, signed } from '../../shared/bookings'
import { recordPage } from '../../shared/records'
import { plain } from '../../shared/valuation'
import { isAbove } from '../../world/Ledger'

type Kind = [name: string, zh: string, en: string]
const kinds: Record<string, Kind> = {
  deposit: ['rw_r', '充值', 'Deposit'],
  withdraw: ['rw_w', '提现', 'Withdrawal'],
  fee: ['ex_fee', '手续费', 'Fee'],
  convert: ['700004', '闪兑', 'Conversion'],
  'red packet': ['df_packet', '红包', 'Red packet'],
  'red packet back': ['df_back', '红包退回', 'Red packet returned'],
}

/** The name by which a bill is asked for, and what it is called. Bills of a new world's opening have none. */
function kindOf({ world, user }: Call, { kind, reference, change }: Booking): Kind | undefined {
  const isIn = isAbove(change)
  if (kind === 'transfer') return isIn ? ['tf_in', '划入', 'Transfer in'] : ['tf_out', '划出', 'Transfer out']
  if (kind === 'exchange')
    return isIn ? ['fx_in', '小额兑换', 'Small balances'] : ['fx_out', '小额兑换', 'Small balances']
  if (kind === 'otc') {
    if (reference.startsWith('wire')) return ['otc_wireBuy', '美元电汇买入', 'Bought by wire']
    return isIn ? ['otc_buy', 'OTC买入', 'Bought from people'] : ['otc_sell', 'OTC卖出', 'Sold to people']
  }
  if (kind !== 'trade') return kinds[kind]
  return world.spot.find(user.userId, reference).side === 'buy'
    ? ['ex_buy', '买入', 'Buy']
    : ['ex_sell', '卖出', 'Sell']
}

/** The statement of the spot account: "ex" asks for all bills of trades, "ex_fee" for their fees alone. */
export const getBill: Method = (call) => {
  const { values, isChinese } = call
  const { operType, billType, currency, startDate, endTime } = values
  const wanted = operType || billType || call.need('operType')
  const found = bookings(call, (account) => account === 'spot').flatMap((booking) => {
    if (currency && booking.coin !== currency.toUpperCase()) return []
    const [name, zh, en] = kindOf(call, booking) ?? []
    return name === wanted || name?.startsWith(`${wanted}_`) ? { ...booking, label: isChinese ? zh : en } : []
  })
  const asked = { ...values, start: startDate?.split(' ')[0], end: endTime?.split(' ')[0] }
  // What happened at one moment is listed with its last step on top.
  return recordPage(found.reverse(), asked, call.world.now()).map(({ id, label, time, change, balance, coin }) => ({
    id,
    date: time,
    showDate: format(time, 'yyyy-MM-dd HH:mm'),
    currencyName: coin,
    typeDesc: label,
    changeAmount: `${signed(change)} ${coin}`,
    balance: `${plain(balance)} ${coin}`,
  }))
}
