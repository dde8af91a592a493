import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { number, record } from 'platform/read'
import { images as common } from 'qv_common/assets/images'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { BasePageState } from 'qv_common/navigator/BasePageState'
import { noteUser } from 'qv_common/network/changeUser'
import { General } from 'qv_common/network/General'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonImage } from 'qv_common/widgets/CommonImage'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { ListLine, ListRow } from 'qv_common/widgets/ListRow'
import { openVerification } from '../../actions/verification'
import { localized } from '../../assets/localized'
import { isVerified } from '../../model/KYCAuthResult'
import { openAccountManagePage, openSetNickNamePage } from '../../openPages'
import { changeAvatar } from './changeAvatar'

export class QVUserInfoDetailState extends BasePageState {
  readonly routeName = 'QVUserInfoDetail'
  readonly session = QVUserInfoManager.sharedInstance

  override initState(): void {
    // Reviewers may have decided while the user was elsewhere.
    this.whileVisible(
      () => [this.session.userId],
      (userId) => void this.checkAuthStatus(userId),
    )
  }

  async checkAuthStatus(userId?: string): Promise<void> {
    const reply = userId && (await General.ask('vip', 'getIdentityAuthStatus', {}, record({ status: number })))
    if (reply) await noteUser({ identityAuthStatus: String(reply.status) }, userId)
  }

  /** Asks first, and then leaves the page with the account. */
  async logout(question: string, close: () => void): Promise<void> {
    if (!(await QVCommonHintDialog.ask({ title: commonLocalized('tips'), content: question }))) return
    void this.session.logout()
    close()
  }
}

function authStatusText(code: string | undefined): string {
  const status = Number(code || undefined)
  if (isVerified(status)) return localized('verified')
  if (status === 1) return localized('可交易')
  if (status === 3) return localized('person_center_auth_failed')
  return localized(Number.isNaN(status) ? 'goto_auth' : 'person_center_auth_unverified')
}

const Face = common['icon_no_login.png']

const Avatar = observer(({ url }: { url?: string }) => (
  <CommonImage
    src={url}
    className="size-48 rounded-4 object-cover"
    placeholder={
      <span className="grid size-48 place-items-center rounded-4 bg-dark03 text-gray02">
        <Face className="size-24" strokeWidth={1.5} />
      </span>
    }
  />
))

/** Who is signed in, and the way out. */
export const QVUserInfoDetail = page(
  (_: { close: () => void }) => new QVUserInfoDetailState(),
  (page, { close }) => {
    const { userName, nickName, headUrl, identityAuthStatus } = page.session.user
    return (
      <CommonPage title={localized('account_set_title')}>
        <ListRow title={localized('avatar')} value={<Avatar url={headUrl} />} onTap={changeAvatar} />
        <ListRow
          title={localized('nick_name')}
          value={nickName || localized('go_setting')}
          onTap={nickName ? undefined : () => void openSetNickNamePage()}
        />
        <ListRow title={localized('item_account_title')} value={userName} />
        <ListLine />
        <ListRow
          title={localized('real_name_authentication')}
          value={authStatusText(identityAuthStatus)}
          onTap={() => void openVerification({ isPreReviewPassed: true })}
        />
        <ListLine />
        <ListRow title={localized('item_account_switch_title')} onTap={() => void openAccountManagePage()} />
        <ListLine />
        <ListRow
          title={localized('Delete account')}
          onTap={() => page.logout(localized('delete_account_sos'), close)}
        />
        <CommonButton
          look="gray"
          className="mt-30 h-48 w-full"
          onClick={() => page.logout(localized('logout_hint'), close)}
        >
          {localized('logout')}
        </CommonButton>
        <p className="mt-30 text-pretty text-12 text-gray02">{localized('item_info_tips_title')}</p>
      </CommonPage>
    )
  },
)
