import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { or, record, recordsOf, textOrEmpty, wholeId } from 'platform/read'
import { General } from 'qv_common/network/General'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { PagedList } from 'qv_common/widgets/PagedList'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import { LabelRow } from 'qv_common/widgets/RecordRow'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'

/** Something that happened to the account, in the exchange's words. */
const QVUserCenterSafeLog = record({
  id: or(wholeId, 0),
  dateShow: textOrEmpty,
  terminalName: textOrEmpty,
  city: textOrEmpty,
  ip: textOrEmpty,
})
type QVUserCenterSafeLog = ReturnType<typeof QVUserCenterSafeLog>

const Reply = record({ safeLogs: recordsOf(QVUserCenterSafeLog) })

class QVUserCenterAccountActionPageState extends PageState {
  readonly logs = new PagedList<QVUserCenterSafeLog>(
    async ({ pageIndex }) =>
      (await General.ask('vip', 'getSafeLog', { pageIndex }, Reply, { showErrorToast: true }))?.safeLogs,
    { idOf: ({ id }) => id || undefined, followsMoney: false },
  )
}

/** What has happened to the account. */
export const QVUserCenterAccountActionPage = page(
  (_: object) => new QVUserCenterAccountActionPageState(),
  (page) => (
    <CommonPage title={localized('活动')} className="p-0">
      <PagedListView list={page.logs}>{(log, index) => <Log key={index} {...log} />}</PagedListView>
    </CommonPage>
  ),
)

const Success = images['icon_account_action_success.png']

const Log = observer(({ dateShow, terminalName, city, ip }: QVUserCenterSafeLog) => (
  <article className="mx-16 flex flex-col gap-8 border-dark04 border-b py-16 text-14">
    <span className="flex items-center gap-6 text-16 text-green">
      <Success className="size-16" />
      {localized('已完成')}
    </span>
    <LabelRow label={localized('时间')}>{dateShow}</LabelRow>
    <LabelRow label={localized('来源')}>{terminalName && `${terminalName} Logged In`}</LabelRow>
    <LabelRow label={localized('位置')}>{city}</LabelRow>
    <LabelRow label={localized('IP地址')}>{ip}</LabelRow>
  </article>
))
