import { asText, asTextOrDashes, listOf, number, or, record, text } from 'platform/read'
import { General } from 'qv_common/network/General'
import { asAmount, FinanceFilter } from '../utils/FinanceFilter'

const figure = or(asAmount, '0')

/** A coin that earns interest, with what the user has saved of it. */
const product = record({
  /** By which the exchange knows the product. */
  fundsType: number,
  coinName: text,
  showName: text,
  amount: asText,
  amountToCny: or(asText, '0'),
  precision: or(number, 0),
  /** In percent. */
  yearRate: asTextOrDashes,
  /** What came for yesterday. */
  lastIncome: asText,
  todayDeposit: figure,
  todayWithdraw: figure,
  /** How much of it earns interest today. */
  jxAmount: figure,
  totalIncome: figure,
  totalIncomeTobtc: figure,
  totalIncomeTodq: figure,
  totalIncomeTousdt: figure,
  lastIncomeTobtc: figure,
  lastIncomeTodq: figure,
  lastIncomeTousdt: figure,
})
export type ProductAsset = ReturnType<typeof product>
const products = record({ records: listOf(product) })

/** With as many digits as the coin has. */
export const amountStr = ({ amount, precision }: ProductAsset): string =>
  FinanceFilter.convertAsFixed(amount, precision)

/** Nothing on a failure. */
export const requestProductList = async (): Promise<ProductAsset[] | undefined> =>
  (await General.ask('lever', 'financialList', {}, products))?.records
