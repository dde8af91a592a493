import type { Call, Method } from '../call'
import { bots, strategies } from '../seed/bots'
import { address } from '../shared/addresses'
import { pageOf } from '../shared/records'
import { plain } from '../shared/valuation'
import { day } from '../world/Clock'
import { type Entry, zero } from '../world/Ledger'

const nameOf = ({ isChinese }: Call, { zh, en }: { zh: string; en: string }) => (isChinese ? zh : en)
const sum = (entries: readonly Entry[]) => entries.reduce((all, { available = zero }) => all.plus(available), zero)
const percent = (part: typeof zero, of: typeof zero) =>
  of.compare(zero) === 0 ? '0' : `${Number(part.over(of).toFixed(8)) * 100}`

/** What the user's bots have got, and what they have made of it. */
function booked({ world, user }: Call, id?: number) {
  const own = world.ledger
    .entries(user.userId)
    .filter(({ account, reference }) => account === 'bots' && (id === undefined || reference === `${id}`))
  const income = own.filter(({ kind }) => kind === 'income')
  return {
    first: own[0]?.time,
    investment: sum(own.filter(({ kind }) => kind === 'investment')),
    total: sum(income),
    today: sum(income.filter(({ time }) => time > world.now() - day)),
  }
}

export const getAsset: Method = (call) => {
  const { first, investment, total, today } = booked(call)
  return { totalIncome: plain(total), todayIncome: plain(today), totalAmount: plain(investment), hasRobot: !!first }
}

export const getRobotStrategyList: Method = (call) =>
  strategies.map((one) => ({ id: one.type, name: nameOf(call, one), type: one.type, disabled: false }))

/** Those that run have the status 1. "-1" asks for all strategies. */
export const getStrategyList: Method = (call) => {
  const { world, values } = call
  const wanted = bots.filter(({ type }) => values.strategyType === '-1' || values.strategyType === `${type}`)
  const rows = wanted.flatMap(({ id, type, market }) => {
    const { first, investment, total, today } = booked(call, id)
    const strategy = strategies.find((one) => one.type === type)
    if (first === undefined || !strategy || values.status !== '1') return []
    return {
      id,
      image: address('img1', `/coin/${market.split('/')[0]}.svg`),
      strategyName: nameOf(call, strategy),
      currency: 'DQ',
      market,
      investment: plain(investment),
      totalIncome: plain(total),
      totalIncomeRate: percent(total, investment),
      todayIncome: plain(today),
      todayIncomeRate: percent(today, investment),
      status: 1,
      runningTime: Math.floor((world.now() - first) / 1000),
    }
  })
  return { robotList: pageOf(rows, { pageIndex: values.pageNo, pageSize: values.pageSize }) }
}
