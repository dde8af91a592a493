import { isAllCoin } from 'qv_common/dialog/OrderFilterModel'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { type SheetFilter, SheetFilteredList } from 'qv_common/widgets/FilteredList'
import { CommonFinanceBillRecordsBase, type PageParams } from 'qv_common/widgets/PagedList'
import { localized } from '../../assets/localized'
import { selectCoin, selectMarket } from './coinChoices'

/** `lever` is the isolated accounts of all pairs, `crossLever` the one cross account. */
export type MarginCategory = 'lever' | 'crossLever'

/** The pair of a filter, such as BTC/USDT; empty for all. */
export const pairNameOf = (filter: SheetFilter): string =>
  isAllCoin(filter) ? '' : `${filter.cShowName ?? ''}/${filter.fShowName ?? ''}`

export const timeText = (time?: number): string =>
  time === undefined ? '--' : QVDateUtils.formatTimestamp(time, { pattern: 'yyyy-MM-dd HH:mm:ss' })

type GetBill<T> = (page: PageParams, filter: SheetFilter) => Promise<T[] | undefined>

/** The borrow or the repay records of one kind of margin: each kind has a request of its own. */
export class MarginRecords<T> extends SheetFilteredList<T> {
  constructor(category: MarginCategory, getBillFn: Record<MarginCategory, GetBill<T>>) {
    super(
      (filter) => new CommonFinanceBillRecordsBase((page) => getBillFn[category](page, filter)),
      () => ({
        selectCoinCallBackFn: () => (category === 'crossLever' ? selectCoin() : selectMarket('lever')),
        orderFilterDayTypeList: [
          { title: localized('最近'), dayOffsets: [3, 0], dataType: 0, isEditable: false },
          { title: localized('更多'), dayOffsets: [90, 3], dataType: 1, isEditable: true },
        ],
      }),
    )
  }
}
