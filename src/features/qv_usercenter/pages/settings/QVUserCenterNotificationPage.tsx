import { PageState, page } from 'platform/PageState'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { withLoading } from 'qv_common/network/withLoading'
import { openLogin } from 'qv_common/utils/signedIn'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonSwitcher } from 'qv_common/widgets/CommonSwitcher'
import { ListRow } from 'qv_common/widgets/ListRow'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVParley } from 'qv_parley/QVParley'
import { localized } from '../../assets/localized'

const parley = () => QVModuleService.use<QVParley>('qv_parley')

/** The phone's own settings for the client, the only place where its notifications can be allowed. */
const goToPhoneSettings = () => parley()?.gotoSetPhoneSystemNotify()

export class QVUserCenterNotificationPageState extends PageState {
  readonly session = QVUserInfoManager.sharedInstance
  /** Whether the phone lets the client announce anything, and whether the user wants to hear of chat messages. */
  system = false
  chat = false

  override initState(): void {
    // Also when the user comes back from the phone's settings, or has signed in.
    this.whileVisible(
      () => [this.session.userId],
      () => void this.getAppSet(),
    )
  }

  private async getAppSet(): Promise<void> {
    const system = (await parley()?.getPhoneSystemNotifyState()) ?? false
    const chat = (await parley()?.chatMsgNofifyFlag()) ?? false
    this.setState(() => Object.assign(this, { system, chat }))
  }

  setSystemNotify(on: boolean): void {
    goToPhoneSettings()
    this.system = on
  }

  async setChatNotifyFlag(on: boolean): Promise<void> {
    if (!this.session.isLogin) void openLogin()
    else if (!this.system) goToPhoneSettings()
    else if (await withLoading(true, async () => parley()?.setChatNotifyFlag(on))) this.chat = on
  }
}

export const QVUserCenterNotificationPage = page(
  (_: object) => new QVUserCenterNotificationPageState(),
  (page) => (
    <CommonPage title={localized('notification_manage')}>
      <h2 className="border-dark04 border-b py-12 font-medium text-14 text-gray02">
        {localized('notification_title')}
      </h2>
      <ListRow title={localized('notification_system')}>
        <CommonSwitcher
          aria-label={localized('notification_system')}
          value={page.system}
          onChange={(on) => page.setSystemNotify(on)}
        />
      </ListRow>
      <ListRow title={localized('notification_chat')}>
        <CommonSwitcher
          aria-label={localized('notification_chat')}
          value={page.chat}
          onChange={(on) => void page.setChatNotifyFlag(on)}
        />
      </ListRow>
    </CommonPage>
  ),
)
