import { observer } from 'mobx-react-lite'
import { asText, at, listOf, or, record, whole } from 'platform/read'
import type { OrderFilterModel } from 'qv_common/dialog/OrderFilterModel'
import { General } from 'qv_common/network/General'
import type { PageParams } from 'qv_common/widgets/PagedList'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import { localized } from '../../../common/localized'
import { MarginRecords, marketNameOf } from './MarginRecords'
import { RecordItem } from './RecordItem'

const shown = or(asText, '--')
const isolatedBorrow = record({
  coinName: shown,
  amount: at('changeCoin', shown),
  time: at('date', or(whole, undefined)),
})
const crossBorrow = record({
  coinName: shown,
  amount: at('changed', shown),
  time: at('createTime', or(whole, undefined)),
})
type Borrow = ReturnType<typeof crossBorrow>

const isolatedBill = record({ list: at('leverBill', listOf(isolatedBorrow)) })
const crossBill = record({ list: at('billList', listOf(crossBorrow)) })

export class QVEntrustBorrowPageState extends MarginRecords<Borrow> {
  protected async getBillFn(page: PageParams, filter?: OrderFilterModel): Promise<Borrow[] | undefined> {
    const [startTime, endTime] = [filter?.startTimeStamp ?? '', filter?.endTimeStamp ?? ''].map(String)
    const params = { ...page, billType: '9', startTime, endTime }
    const answer = this.isCrossLever
      ? await General.ask('cross', 'billV2', { ...params, coin: filter?.cShowName ?? '' }, crossBill)
      : await General.ask('lever', 'bill', { ...params, marketName: marketNameOf(filter) }, isolatedBill)
    return answer?.list
  }
}

/** What a margin account has borrowed. */
export const QVEntrustBorrowPage = observer(({ state }: { state: QVEntrustBorrowPageState }) => (
  <PagedListView list={state.list}>
    {({ coinName, amount, time }, index) => (
      <RecordItem key={index} title={coinName} time={time} lines={[[localized('数量'), amount]]} />
    )}
  </PagedListView>
))
