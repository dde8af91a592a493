import { asText, listOf, or, record, recordsOf, textOrEmpty, whole, wholeId } from 'platform/read'
import { General } from 'qv_common/network/General'

const amount = or(asText, '0.00')

/** What the user's bots have made, in DQ. */
const income = record({ totalIncome: amount, todayIncome: amount })
export type FinanceAssetModel = ReturnType<typeof income>

const robot = record({
  id: or(wholeId, 0),
  image: textOrEmpty,
  strategyName: textOrEmpty,
  currency: textOrEmpty,
  market: textOrEmpty,
  investment: amount,
  totalIncome: amount,
  /** In percent. */
  totalIncomeRate: amount,
  /** Seconds. */
  runningTime: or(whole, 0),
})
export type FinanceRobotModel = ReturnType<typeof robot>
const robots = record({ robotList: recordsOf(robot) })

const strategy = record({ name: textOrEmpty, type: or(whole, -1) })
export type FinanceRobotStrategyModel = ReturnType<typeof strategy>

/** The type that stands for all strategies. */
export const everyStrategy = -1

// Each gives nothing on a failure.

export const requestGetAsset = () => General.ask('newgrid', 'getAsset', {}, income)

/** The bots that run. */
export const requestRobotList = async (strategyType: number): Promise<FinanceRobotModel[] | undefined> => {
  const wanted = { status: '1', strategyType: String(strategyType), pageNo: '1', pageSize: '500' }
  return (await General.ask('newgrid', 'getStrategyList', wanted, robots))?.robotList
}

export const requestRobotStrategyList = () =>
  General.ask('newgrid', 'getRobotStrategyList', { pageNo: '1', pageSize: '50' }, listOf(strategy))
