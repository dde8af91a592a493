import { observer } from 'mobx-react-lite'
import { asTextOrDashes, at, or, type Read, record, recordsOf, whole } from 'platform/read'
import { lastDayOf } from 'qv_common/dialog/OrderFilterModel'
import { General } from 'qv_common/network/General'
import { StringUtil } from 'qv_common/utils/StringUtil'
import type { SheetFilter } from 'qv_common/widgets/FilteredList'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import { RecordRow } from 'qv_common/widgets/RecordRow'
import { localized } from '../../assets/localized'
import { type MarginCategory, MarginRecords, pairNameOf, timeText } from './MarginRecords'

const amount: Read<string> = (value) => StringUtil.convertAsOrigin(asTextOrDashes(value))
/** The principal and the interest that were paid back. */
const repayment = { coinName: asTextOrDashes, benJin: amount, liXi: amount }

const isolatedRepay = record({ ...repayment, marketShow: asTextOrDashes, time: at('createTime', or(whole, undefined)) })
const crossRepay = record({ ...repayment, time: at('repayDate', or(whole, undefined)) })
type Repay = ReturnType<typeof crossRepay> & { marketShow?: string }

const isolatedList = record({ repayList: recordsOf(isolatedRepay) })
const crossList = record({ repayList: recordsOf(crossRepay) })

const daysOf = (filter: SheetFilter) => ({ start: filter.startTime ?? '', end: lastDayOf(filter) ?? '' })

export class QVEntrustRepayPageState extends MarginRecords<Repay> {
  constructor(category: MarginCategory) {
    super(category, {
      async lever(page, filter) {
        const params = { ...page, ...daysOf(filter), marketName: pairNameOf(filter) }
        return (await General.ask('lever', 'repayList', params, isolatedList))?.repayList
      },
      async crossLever(page, filter) {
        const params = { ...page, ...daysOf(filter), coinName: filter.cShowName ?? '' }
        return (await General.ask('cross', 'repayList', params, crossList))?.repayList
      },
    })
  }
}

/** What a margin account has paid back. */
export const QVEntrustRepayPage = observer(({ state }: { state: QVEntrustRepayPageState }) => (
  <PagedListView list={state.list}>{(record, index) => <RepayItem key={index} {...record} />}</PagedListView>
))

const RepayItem = observer(({ marketShow, coinName, benJin, liXi, time }: Repay) => {
  const total = StringUtil.isNum(benJin) && StringUtil.isNum(liXi) ? StringUtil.addDecStr(benJin, liXi) : '--'
  return (
    <RecordRow
      title={marketShow ?? coinName}
      time={timeText(time)}
      lines={[
        ...(marketShow === undefined ? [] : [[localized('币种'), coinName] as const]),
        [localized('数量'), benJin],
        [localized('利息'), liXi],
        [localized('总额'), total],
      ]}
    />
  )
})
