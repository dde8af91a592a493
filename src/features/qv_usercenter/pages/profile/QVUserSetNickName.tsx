import { page } from 'platform/PageState'
import { BasePageState } from 'qv_common/navigator/BasePageState'
import { changeUser } from 'qv_common/network/changeUser'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { TextController } from 'qv_common/widgets/TextController'
import { localized } from '../../assets/localized'

export class QVUserSetNickNameState extends BasePageState {
  readonly routeName = 'QVUserSetNickName'
  readonly name = new TextController()

  /** Tells whether the exchange has taken the name. */
  async setNickName(): Promise<boolean> {
    const nickName = this.name.text
    if (!nickName) {
      CommonToast.show(localized('input_nick_name_hint'))
      return false
    }
    return changeUser('user', 'setNickName', { nickName }, { nickName })
  }
}

/** Gives the account a nickname, which cannot be changed later. */
export const QVUserSetNickName = page(
  (_: { close: (isSet?: boolean) => void }) => new QVUserSetNickNameState(),
  (page, { close }) => (
    <CommonPage
      title={localized('edit_nickname')}
      onSubmit={async () => {
        if (await page.setNickName()) close(true)
      }}
    >
      <CommonTextField
        title={localized('nick_name_after_title')}
        placeholder={localized('input_nick_name_hint')}
        controller={page.name}
        autoComplete="nickname"
        enterKeyHint="done"
      />
      <CommonButton type="submit" look={page.name.text ? 'theme' : 'gray'} className="mt-24 h-48 w-full">
        {localized('user_submit')}
      </CommonButton>
      <p className="mt-16 text-pretty text-14 text-gray02">{localized('nick_name_after_hint')}</p>
    </CommonPage>
  ),
)
