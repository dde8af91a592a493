import { asTextOrDashes, listOf, or, record, recordsOf } from 'platform/read'
import { General } from 'qv_common/network/General'
import type { ShownOptions } from 'qv_common/network/withLoading'
import type { PageParams } from 'qv_common/widgets/PagedList'
import { localized } from '../assets/localized'
import { asAmount } from '../model/FinanceFilter'

const amount = or(asAmount, '--')

/** Debt against pledge: what a loan may begin with, when its user is warned, and when the pledge is sold. */
const rates = {
  initialPledgeRate: asTextOrDashes,
  forceRepayNotifyRate: asTextOrDashes,
  forceRepayPledgeRate: asTextOrDashes,
}
export type PledgeRates = Record<keyof typeof rates, string>

/** A coin that secures loans. Its own rates count where those of a pair are not known. */
const PledgeCoinModel = record({
  ...rates,
  pledgeCoin: asTextOrDashes,
  coinName: asTextOrDashes,
  pledgeCoinSettingId: asTextOrDashes,
})
export type PledgeCoinModel = ReturnType<typeof PledgeCoinModel>

/** A coin that is lent for one term. */
const PledgeBorrowCoinModel = record({
  borrowCycleId: asTextOrDashes,
  borrowCoin: asTextOrDashes,
  coinName: asTextOrDashes,
  dayRate: asTextOrDashes,
  hourRate: asTextOrDashes,
  pledgeDay: asTextOrDashes,
})
export type PledgeBorrowCoinModel = ReturnType<typeof PledgeBorrowCoinModel>

/** The limits and rates of one coin that is lent against another. */
const PledgeBorrowQuotaSettingModel = record({
  ...rates,
  borrowCoin: asTextOrDashes,
  pledgeCoin: asTextOrDashes,
  onceMinBorrow: asTextOrDashes,
  userMaxBorrowable: asTextOrDashes,
})
export type PledgeBorrowQuotaSettingModel = ReturnType<typeof PledgeBorrowQuotaSettingModel>

const terms = record({
  pledgeCoinList: listOf(PledgeCoinModel),
  borrowCoinList: listOf(PledgeBorrowCoinModel),
  borrowQuotaSetting: listOf(PledgeBorrowQuotaSettingModel),
})
type PledgeCoinAndBorrowCoinModel = ReturnType<typeof terms>

export const requestPledgeCoinAndBorrowCoin = (
  options?: ShownOptions,
): Promise<PledgeCoinAndBorrowCoinModel | undefined> =>
  General.ask('pledge', 'getPledgeCoinAndBorrowCoinList', {}, terms, options)

const summary = record({
  totalPledgeBtc: asTextOrDashes,
  totalPledgeDq: asTextOrDashes,
  totalPledgeUsdt: asTextOrDashes,
  totalBorrowBtc: asTextOrDashes,
  totalBorrowDq: asTextOrDashes,
  totalBorrowUsdt: asTextOrDashes,
})

/** Everything pledged and everything borrowed. */
export const requestPledgeInfo = () => General.ask('pledge', 'accountInfo', {}, summary)

const statuses = {
  1: '待赎回',
  2: '已赎回',
  3: '待赎回',
  4: '平仓中',
  5: '已平仓',
  6: '已穿仓',
  7: '平仓中',
  8: '已平仓',
  9: '平仓中',
} as const
export const showStatusName = (status: string): string =>
  Object.hasOwn(statuses, status) ? localized(statuses[status as unknown as keyof typeof statuses]) : '--'

const PledgeOrderModel = record({
  orderNo: asTextOrDashes,
  orderName: asTextOrDashes,
  status: asTextOrDashes,
  borrowCoin: asTextOrDashes,
  borrowNumber: amount,
  borrowDate: asTextOrDashes,
  /** In days. */
  borrowCycle: asTextOrDashes,
  interests: amount,
  pledgeCoin: asTextOrDashes,
  pledgeNumber: amount,
  pledgeRate: asTextOrDashes,
  remainingPrincipal: amount,
  remainingInterest: amount,
})
export type PledgeOrderModel = ReturnType<typeof PledgeOrderModel>
const orders = record({ data: recordsOf(PledgeOrderModel) })

/** Loans that run, or those that are over. */
export type EPledgeOrderRecord = 'borrowing' | 'completed'

export async function requestPledgeOrderList(
  kind: EPledgeOrderRecord,
  { pageIndex, pageSize }: PageParams,
  options?: ShownOptions,
): Promise<PledgeOrderModel[] | undefined> {
  const params = { type: kind === 'borrowing' ? '1' : '2', pageIndex, pageSize }
  return (await General.ask('pledge', 'pledgeOrderList', params, orders, options))?.data
}

const PledgeRecordDetailModel = record({
  orderNo: asTextOrDashes,
  status: asTextOrDashes,
  pledgeTime: asTextOrDashes,
  expiryTime: asTextOrDashes,
  repayTime: asTextOrDashes,
  pledgeCoin: asTextOrDashes,
  pledgeCoinId: asTextOrDashes,
  pledgeNumber: amount,
  borrowCoin: asTextOrDashes,
  /** With its interest. */
  totalLiability: amount,
  remainingPrincipal: amount,
  remainingInterest: amount,
  hourRate: asTextOrDashes,
  /** For how many hours interest was charged. */
  interestTime: asTextOrDashes,
  currentPledgeRate: asTextOrDashes,
  forceRepayPledgeRate: asTextOrDashes,
  /** What the user has of the pledged coin to add, and what may be taken out. */
  available: amount,
  maxRemovableNumber: amount,
})
export type PledgeRecordDetailModel = ReturnType<typeof PledgeRecordDetailModel>

export const requestPledgeRecordDetail = (orderNo: string): Promise<PledgeRecordDetailModel | undefined> =>
  General.ask('pledge', 'pledgeRecordDetail', { orderNo }, PledgeRecordDetailModel)

/** A debt that a sale has left is not over. */
export const isOrderCompleted = ({ status }: PledgeRecordDetailModel): boolean => ['2', '5', '8'].includes(status)
