import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { known, QVUserInfo } from 'qv_common/model/QVUserInfo'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { BasePageState } from 'qv_common/navigator/BasePageState'
import { General } from 'qv_common/network/General'
import { withLoading } from 'qv_common/network/withLoading'
import { openLogin } from 'qv_common/utils/signedIn'
import { AppBarButton } from 'qv_common/widgets/CommonAppBar'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { ListLine, ListRow } from 'qv_common/widgets/ListRow'
import { QVDatabase } from 'qv_database/QVDatabase'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'

export class QVUserAccountManageState extends BasePageState {
  readonly routeName = 'QVUserAccountManage'
  readonly session = QVUserInfoManager.sharedInstance
  private stored: readonly QVUserInfo[] = []
  editing = false

  override initState(): void {
    const load = () => void this.load()
    load()
    this.own(this.session.addObserver({ didLoginSuccess: load, didLogout: load }))
  }

  private async load(): Promise<void> {
    this.stored = await QVDatabase.sharedInstance.objects(QVUserInfo)
  }

  /** Accounts that signed in on this device earlier and did not sign out. */
  get others(): readonly QVUserInfo[] {
    return this.stored.filter(({ userId }) => userId !== this.session.userId)
  }

  /** With the session that the account was left with. If that has ended, the user stays and may sign in anew. */
  async switchAccount({ userId }: QVUserInfo): Promise<void> {
    const [user] = await QVDatabase.sharedInstance.objects(QVUserInfo, { where: 'userId = ?', whereArgs: [userId] })
    // Another window has removed it since.
    if (!user) return this.load()
    try {
      await withLoading(true, async () => {
        const record = await this.session.recordOf(user)
        // Who has left the page meanwhile goes on with the account that is signed in.
        if (this.mounted) await this.session.switchUser(record)
      })
    } catch (thrown) {
      if (!this.mounted) return
      const { code, message } = General.handleError(thrown)
      CommonToast.show(message)
      if (code === '1003') void openLogin()
    }
  }

  async deleteAccount({ userId }: QVUserInfo): Promise<void> {
    await QVDatabase.sharedInstance.delete(QVUserInfo, { where: 'userId = ? AND isOnline = 0', whereArgs: [userId] })
    await this.load()
  }

  turnEditing(): void {
    this.editing = !this.editing
  }
}

/** What tells an account from the others. */
function nameOf(user: QVUserInfo): string {
  const { userName, email, mobileNumber } = known(user)
  return userName || email || mobileNumber || ''
}

const [Edit, Delete] = [images['icon_user_edit.png'], images['icon_user_delete.png']]

/** The accounts of this device. A tap signs in with another one. */
export const QVUserAccountManage = page(
  () => new QVUserAccountManageState(),
  (page) => (
    <CommonPage
      title={localized('item_account_switch_title')}
      actions={
        <AppBarButton aria-label={page.editing ? undefined : localized('edit')} onClick={() => page.turnEditing()}>
          {page.editing ? localized('title_right_success') : <Edit className="size-24" strokeWidth={1.5} />}
        </AppBarButton>
      }
    >
      {page.session.userInfo && <ListRow title={nameOf(page.session.userInfo)} chosen />}
      {page.others.map((user) => (
        <Other key={user.userId} user={user} page={page} />
      ))}
      <ListLine />
      <button type="button" className="min-h-56 text-16 text-main" onClick={() => void openLogin()}>
        {localized('add_new_account')}
      </button>
    </CommonPage>
  ),
)

const Other = observer(({ user, page }: { user: QVUserInfo; page: QVUserAccountManageState }) =>
  page.editing ? (
    <ListRow title={nameOf(user)}>
      <button
        type="button"
        aria-label={`${localized('remove_account')} ${nameOf(user)}`}
        className="-mr-10 grid size-44 place-items-center text-red"
        onClick={() => page.deleteAccount(user)}
      >
        <Delete className="size-24" strokeWidth={1.5} />
      </button>
    </ListRow>
  ) : (
    <ListRow title={nameOf(user)} chosen={false} onTap={() => page.switchAccount(user)} />
  ),
)
