import { observed } from 'platform/PageState'
import { CommonOrderFilter } from 'qv_common/dialog/CommonOrderFilter'
import { type CoinChoice, isAllCoin, type OrderFilterModel } from 'qv_common/dialog/OrderFilterModel'
import { withLoading } from 'qv_common/network/withLoading'
import { CommonFinanceBillRecordsBase, type PageParams } from 'qv_common/widgets/PagedList'
import { localized } from '../../../common/localized'
import { searchCrossCurrency, searchMarket } from '../../pickers'

/** `lever` is the isolated accounts of all pairs, `crossLever` the one cross account. */
export type MarginCategory = 'lever' | 'crossLever'

type Filter = OrderFilterModel | undefined

/** The pair of a filter, such as BTC/USDT; empty for all. */
export const marketNameOf = (filter: Filter): string =>
  !filter || isAllCoin(filter) ? '' : `${filter.cShowName ?? ''}/${filter.fShowName ?? ''}`

/** The borrow or the repay records of one kind of margin, under a filter of their own. */
export abstract class MarginRecords<T> {
  filter: Filter = undefined
  list = this.createList()
  #next = this.list

  constructor(readonly category: MarginCategory) {
    observed(this)
  }

  /** Fetches a page of what the filter lets through. */
  protected abstract getBillFn(page: PageParams, filter: Filter): Promise<T[] | undefined>

  private createList(): CommonFinanceBillRecordsBase<T> {
    const { filter } = this
    return new CommonFinanceBillRecordsBase<T>((page) => this.getBillFn(page, filter))
  }

  get isCrossLever(): boolean {
    return this.category === 'crossLever'
  }

  /** Begins anew with the first page. What is shown stays until that has come. */
  async reload(): Promise<void> {
    const next = this.createList()
    this.#next = next
    if (!this.list.recordList) this.list = next
    await next.onRefresh()
    if (this.#next === next) this.list = next
  }

  async filterButtonOnTap(): Promise<void> {
    const filter = await CommonOrderFilter.show(this.filter, {
      selectCoinCallBackFn: () => (this.isCrossLever ? selectCoin() : selectMarket()),
      orderFilterDayTypeList: [
        { title: localized('最近'), dayOffsets: [3, 0], dataType: 0, isEditable: false },
        { title: localized('更多'), dayOffsets: [90, 3], dataType: 1, isEditable: true },
      ],
    })
    if (!filter) return
    this.filter = filter
    await withLoading(true, () => this.reload())
  }
}

async function selectCoin(): Promise<CoinChoice | undefined> {
  const found = await searchCrossCurrency()
  return found && { cShowName: found.coin }
}

async function selectMarket(): Promise<CoinChoice | undefined> {
  const found = await searchMarket('lever')
  return found && { cShowName: found.currency, fShowName: found.exchange }
}
