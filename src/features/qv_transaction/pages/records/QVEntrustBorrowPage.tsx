import { observer } from 'mobx-react-lite'
import { asTextOrDashes, at, or, record, recordsOf, whole } from 'platform/read'
import { General } from 'qv_common/network/General'
import type { SheetFilter } from 'qv_common/widgets/FilteredList'
import type { PageParams } from 'qv_common/widgets/PagedList'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import { RecordRow } from 'qv_common/widgets/RecordRow'
import { localized } from '../../assets/localized'
import { type MarginCategory, MarginRecords, pairNameOf, timeText } from './MarginRecords'

const isolatedBorrow = record({
  coinName: asTextOrDashes,
  amount: at('changeCoin', asTextOrDashes),
  time: at('date', or(whole, undefined)),
})
const crossBorrow = record({
  coinName: asTextOrDashes,
  amount: at('changed', asTextOrDashes),
  time: at('createTime', or(whole, undefined)),
})
type Borrow = ReturnType<typeof crossBorrow>

const isolatedBill = record({ list: at('leverBill', recordsOf(isolatedBorrow)) })
const crossBill = record({ list: at('billList', recordsOf(crossBorrow)) })

const paramsOf = (page: PageParams, { startTimeStamp, endTimeStamp }: SheetFilter) => ({
  ...page,
  billType: '9',
  startTime: String(startTimeStamp ?? ''),
  endTime: String(endTimeStamp ?? ''),
})

export class QVEntrustBorrowPageState extends MarginRecords<Borrow> {
  constructor(category: MarginCategory) {
    super(category, {
      async lever(page, filter) {
        const params = { ...paramsOf(page, filter), marketName: pairNameOf(filter) }
        return (await General.ask('lever', 'bill', params, isolatedBill))?.list
      },
      async crossLever(page, filter) {
        const params = { ...paramsOf(page, filter), coin: filter.cShowName ?? '' }
        return (await General.ask('cross', 'billV2', params, crossBill))?.list
      },
    })
  }
}

/** What a margin account has borrowed. */
export const QVEntrustBorrowPage = observer(({ state }: { state: QVEntrustBorrowPageState }) => (
  <PagedListView list={state.list}>
    {({ coinName, amount, time }, index) => (
      <RecordRow key={index} title={coinName} time={timeText(time)} lines={[[localized('数量'), amount]]} />
    )}
  </PagedListView>
))
