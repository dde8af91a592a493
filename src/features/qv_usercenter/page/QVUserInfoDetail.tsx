import { page } from 'platform/PageState'
import { QVCommonHintAction, QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { BasePageState } from 'qv_common/navigator/BasePageState'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { ListLine, ListRow } from 'qv_common/widgets/ListRow'
import { localized } from '../common/localized'
import { isVerified } from '../model/KYCAuthResult'
import { openVerification } from '../utils/verification'
import { openAccountManagePage } from './openPages'

class QVUserInfoDetailState extends BasePageState {
  readonly routeName = 'QVUserInfoDetail'
  readonly session = QVUserInfoManager.sharedInstance

  async logout(close: () => void): Promise<void> {
    const sure = await QVCommonHintDialog.show<boolean>({
      content: localized('logout_hint'),
      isRowAction: true,
      actionList: [
        QVCommonHintAction.cancel(),
        QVCommonHintAction.sure(localized('logout'), { onTap: (close) => close(true) }),
      ],
    })
    if (!sure) return
    void this.session.logout()
    close()
  }
}

/** Who is signed in. */
export const QVUserInfoDetail = page(
  (_: { close: () => void }) => new QVUserInfoDetailState(),
  (page, { close }) => {
    const { userName, nickName, identityAuthStatus } = page.session.userInfo ?? {}
    return (
      <CommonPage title={localized('account_set_title')}>
        {nickName && <ListRow title={localized('nick_name')} value={nickName} />}
        <ListRow title={localized('item_account_title')} value={userName} />
        <ListLine />
        <ListRow
          title={localized('real_name_authentication')}
          value={localized(isVerified(identityAuthStatus) ? 'verified' : 'realname_certification')}
          onTap={() => void openVerification({ isPreReviewPassed: true })}
        />
        <ListRow title={localized('item_account_switch_title')} onTap={() => void openAccountManagePage()} />
        <CommonButton look="gray" className="mt-30 h-48 w-full" onClick={() => page.logout(close)}>
          {localized('logout')}
        </CommonButton>
      </CommonPage>
    )
  },
)
