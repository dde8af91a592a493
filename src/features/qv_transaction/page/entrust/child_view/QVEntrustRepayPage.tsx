import { observer } from 'mobx-react-lite'
import { asText, at, listOf, or, type Read, record, whole } from 'platform/read'
import type { OrderFilterModel } from 'qv_common/dialog/OrderFilterModel'
import { General } from 'qv_common/network/General'
import { StringUtil } from 'qv_common/utils/StringUtil'
import type { PageParams } from 'qv_common/widgets/PagedList'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import { localized } from '../../../common/localized'
import { MarginRecords, marketNameOf } from './MarginRecords'
import { RecordItem } from './RecordItem'

const shown = or(asText, '--')
const amount: Read<string> = (value) => StringUtil.convertAsOrigin(shown(value))
/** The principal and the interest that were paid back. */
const repayment = { coinName: shown, benJin: amount, liXi: amount }

const isolatedRepay = record({ ...repayment, marketShow: shown, time: at('createTime', or(whole, undefined)) })
const crossRepay = record({ ...repayment, time: at('repayDate', or(whole, undefined)) })
type Repay = ReturnType<typeof crossRepay> & { marketShow?: string }

const isolatedList = record({ repayList: listOf(isolatedRepay) })
const crossList = record({ repayList: listOf(crossRepay) })

export class QVEntrustRepayPageState extends MarginRecords<Repay> {
  protected async getBillFn(page: PageParams, filter?: OrderFilterModel): Promise<Repay[] | undefined> {
    const params = { ...page, start: filter?.startTime ?? '', end: filter?.endTime ?? '' }
    const answer = this.isCrossLever
      ? await General.ask('cross', 'repayList', { ...params, coinName: filter?.cShowName ?? '' }, crossList)
      : await General.ask('lever', 'repayList', { ...params, marketName: marketNameOf(filter) }, isolatedList)
    return answer?.repayList
  }
}

/** What a margin account has paid back. */
export const QVEntrustRepayPage = observer(({ state }: { state: QVEntrustRepayPageState }) => (
  <PagedListView list={state.list}>{(record, index) => <RepayItem key={index} {...record} />}</PagedListView>
))

const RepayItem = observer(({ marketShow, coinName, benJin, liXi, time }: Repay) => {
  const total = StringUtil.isNum(benJin) && StringUtil.isNum(liXi) ? StringUtil.addDecStr(benJin, liXi) : '--'
  return (
    <RecordItem
      title={marketShow ?? coinName}
      time={time}
      lines={[
        ...(marketShow === undefined ? [] : [[localized('币种'), coinName] as const]),
        [localized('数量'), benJin],
        [localized('利息'), liXi],
        [localized('总额'), total],
      ]}
    />
  )
})
