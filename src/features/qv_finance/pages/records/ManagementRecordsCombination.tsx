import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { asTextOrDashes, or, record, recordsOf, whole } from 'platform/read'
import { General } from 'qv_common/network/General'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { CommonTabsPage, type Tab } from 'qv_common/widgets/CommonTabsPage'
import { FilterButton } from 'qv_common/widgets/FilterButton'
import { type SheetFilter, SheetFilteredList } from 'qv_common/widgets/FilteredList'
import { CommonFinanceBillRecordsBase, type PageParams } from 'qv_common/widgets/PagedList'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import { TabController } from 'qv_common/widgets/TabController'
import { chooseProduct } from '../../actions/pickers'
import { localized } from '../../assets/localized'
import type { ProductAsset } from '../../calls/product'
import { BillRow } from '../../widgets/BillRow'
import { filterDays } from './filterDays'

const bill = record({
  typeName: asTextOrDashes,
  createTime: or(whole, Number.NaN),
  showChangeAmount: asTextOrDashes,
  balance: asTextOrDashes,
})
export type ProductBill = ReturnType<typeof bill>
const bills = record({ billList: recordsOf(bill) })

const types = { 存入: '1', 取出: '2', 收益: '3' } as const
type ManagementRecordsType = keyof typeof types

export class ManagementRecordsState extends PageState {
  readonly tabs = new TabController()
  /** The products that were chosen, by the names that the filter knows. */
  readonly #products = new Map<string, ProductAsset | undefined>()
  readonly records = (Object.keys(types) as ManagementRecordsType[]).map((name) => ({
    name,
    list: new SheetFilteredList<ProductBill>(
      (filter) => new CommonFinanceBillRecordsBase((page) => this.getPage(name, page, filter)),
      () => ({ orderFilterDayTypeList: filterDays(), selectCoinCallBackFn: this.chooseCoin }),
    ),
  }))

  private readonly chooseCoin = async () => {
    const picked = await chooseProduct({ hasAll: true })
    if (!picked) return
    this.#products.set(picked.name, picked.model)
    return { cShowName: picked.name }
  }

  private async getPage(name: ManagementRecordsType, page: PageParams, filter: SheetFilter) {
    const { dayDuring, startTimeStamp, endTimeStamp, cShowName = '' } = filter
    const isOlder = dayDuring?.dataType === 1
    const params = {
      ...page,
      billType: types[name],
      startTime: isOlder ? String(startTimeStamp) : undefined,
      endTime: isOlder ? String(endTimeStamp) : undefined,
      fundsType: this.#products.get(cShowName)?.fundsType.toString(),
    }
    return (await General.ask('lever', 'financialBill', params, bills))?.billList
  }
}

const Records = observer(({ list: { list } }: { list: SheetFilteredList<ProductBill> }) => (
  <PagedListView list={list}>
    {({ typeName, createTime, showChangeAmount, balance }, index) => (
      <BillRow
        key={index}
        title={typeName}
        time={QVDateUtils.formatTimestamp(createTime)}
        change={showChangeAmount}
        balance={`${localized('余额')} ${balance}`}
      />
    )}
  </PagedListView>
))

/** The statement of the user's savings. */
export const ManagementRecordsCombination = page(
  () => new ManagementRecordsState(),
  ({ tabs, records }) => {
    const data: Tab[] = records.map(({ name, list }) => ({
      name,
      title: localized(name),
      page: <Records list={list} />,
      actions: <FilterButton records={list} />,
    }))
    return <CommonTabsPage title={localized('理财账单')} tabs={tabs} data={data} fixed />
  },
)
