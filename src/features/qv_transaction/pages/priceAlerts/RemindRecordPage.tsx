import { page } from 'platform/PageState'
import { untilDone } from 'platform/timer'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { BasePageState } from 'qv_common/navigator/BasePageState'
import { Live } from 'qv_common/websocket/Live'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonSortWidget, type SortState } from 'qv_common/widgets/CommonSortWidget'
import { CommonStateView } from 'qv_common/widgets/CommonStateView'
import { localized } from '../../assets/localized'
import { type PriceReminderInfo, requestAllReminders } from '../../calls/priceAlerts'
import { RemindRecordList } from './RemindRecordList'

/** The exchange's numbers of the columns and of the directions. */
export const SORT_TYPE = { MARKET: '1', PRICE: '2' } as const
const SORT_DIR = { up: '0', down: '1', none: undefined }
type SortType = (typeof SORT_TYPE)[keyof typeof SORT_TYPE]

const listSorted = (type?: SortType, direction: SortState = 'none') =>
  new Live<readonly PriceReminderInfo[]>({ ask: () => requestAllReminders(type, SORT_DIR[direction]) })

export class RemindRecordPageState extends BasePageState {
  readonly routeName = 'RemindRecordPage'
  sortType?: SortType = undefined
  sortDirection: SortState = 'none'
  reminders = listSorted()

  override initState(): void {
    this.whileVisible(
      () => [QVUserInfoManager.sharedInstance.isLogin ? this.reminders : undefined],
      (reminders) => reminders && untilDone(3000, () => reminders.load()),
    )
  }

  /** Another order is another list. The rows stay as they are until it comes. */
  sort(type: SortType, direction: SortState): void {
    const { value } = this.reminders
    this.sortType = type
    this.sortDirection = direction
    this.reminders = listSorted(type, direction)
    this.reminders.value = value
  }

  stateOf(type: SortType): SortState {
    return type === this.sortType ? this.sortDirection : 'none'
  }
}

/** The user's alerts in all markets. */
export const RemindRecordPage = page(
  (_: object) => new RemindRecordPageState(),
  (page) => (
    <CommonPage title={localized('所有提醒')} useLargeTitle={false} centerTitle>
      <div className="flex items-center text-12 text-dark06">
        <CommonSortWidget
          title={localized('交易对')}
          state={page.stateOf(SORT_TYPE.MARKET)}
          onChange={(direction) => page.sort(SORT_TYPE.MARKET, direction)}
          className="w-152 shrink-0"
        />
        <CommonSortWidget
          title={localized('提醒价格')}
          state={page.stateOf(SORT_TYPE.PRICE)}
          onChange={(direction) => page.sort(SORT_TYPE.PRICE, direction)}
          className="mr-auto"
        />
        {localized('操作')}
      </div>
      <CommonStateView
        data={page.reminders.value}
        failed={page.reminders.isLost}
        onRetry={() => page.reminders.load()}
        signedOut="noLogin"
      >
        {() => <RemindRecordList reminders={page.reminders} />}
      </CommonStateView>
    </CommonPage>
  ),
)
