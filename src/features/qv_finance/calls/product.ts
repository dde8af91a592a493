import { asText, asTextOrDashes, listOf, number, or, type Read, record, text } from 'platform/read'
import { General } from 'qv_common/network/General'
import { asAmount, FinanceFilter } from '../model/FinanceFilter'

const figure = or(asAmount, '0')

/** A coin that earns interest, with what the user has saved of it. */
const product = record({
  /** By which the exchange knows the product. */
  fundsType: number,
  coinName: text,
  showName: text,
  amount: figure,
  amountToCny: or(asText, '0'),
  precision: or(number, 0),
  /** In percent. */
  yearRate: asTextOrDashes,
  /** What came for yesterday. */
  lastIncome: figure,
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

const readable: Read<ProductAsset | undefined> = (row) => {
  try {
    return product(row)
  } catch (error) {
    console.warn(`A savings product was left out. ${error}`)
    return undefined
  }
}
/** There are always some. */
const some: Read<ProductAsset[]> = (rows) => {
  const found = listOf(readable)(rows).filter((one) => one !== undefined)
  if (found.length) return found
  throw new TypeError('no savings product')
}
const products = record({ records: some })

/** With as many digits as the coin has. */
export const amountStr = ({ amount, precision }: ProductAsset): string =>
  FinanceFilter.convertAsFixed(amount, precision)

/** Nothing on a failure. */
export const requestProductList = async (): Promise<ProductAsset[] | undefined> =>
  (await General.ask('lever', 'financialList', {}, products))?.records
