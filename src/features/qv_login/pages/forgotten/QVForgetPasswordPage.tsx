import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { done } from 'platform/read'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { sameUser } from 'qv_common/model/currentUser'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { General, QVNetworkError } from 'qv_common/network/General'
import { sayUnknown } from 'qv_common/network/moveMoney'
import { CodeField } from 'qv_common/widgets/CodeFields'
import { SubmitButton } from 'qv_common/widgets/CommonForm'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { CountDown } from 'qv_common/widgets/CountDown'
import { NewPasswordField, newPassword } from 'qv_common/widgets/NewPasswordField'
import { TextController } from 'qv_common/widgets/TextController'
import { sendResetCode } from '../../actions/sendCode'
import { localized } from '../../assets/localized'
import { AccountField } from '../../widgets/AccountField'
import { CustomerServiceHelp } from '../../widgets/Help'
import { LoginAccount } from '../../widgets/LoginAccount'

export class QVForgetPasswordPageState extends PageState {
  readonly account = new LoginAccount()
  readonly idCard = new TextController()
  readonly code = new TextController()
  readonly password = newPassword()
  readonly countDown = new CountDown()
  /** The account that the last code went to. */
  sentTo = ''

  override initState(): void {
    this.own(this.countDown.end)
  }

  get isComplete(): boolean {
    return this.account.isValid && this.password.isValid && this.code.text !== ''
  }

  async sendCaptcha(): Promise<void> {
    const { text, receiver } = this.account
    if (!(await sendResetCode(receiver, this.idCard.text)) || !this.mounted) return
    this.sentTo = text
    this.countDown.start()
    this.code.focus()
  }

  /** Another account need not wait for its first code. */
  accountChanged(): void {
    this.countDown.end()
    this.sentTo = ''
  }

  async resetPassword(): Promise<void> {
    const { account, password, code, idCard } = this
    const params = {
      method: account.isPhone ? '1' : '2',
      userName: account.text,
      countryCode: account.countryCode,
      newPassword: password.text,
      msgCode: code.text,
      afsSessionId: '',
      cardId: idCard.text,
    }
    const options = { showLoading: true, asGuest: true }
    const isTheirs = sameUser()
    const answer = await General.doRequest('vip', 'changePwdV2', params, done, options).catch(General.handleError)
    if (!isTheirs()) return
    if (answer instanceof QVNetworkError) {
      if (answer.mayBeDone) sayUnknown(undefined, commonLocalized('new_password_may_hold'))
      else CommonToast.show(answer.message)
      return
    }
    CommonToast.show(localized('find_password_success'), { toastType: 'success' })
    if (this.mounted) QVNavigator.pop()
  }
}

/** Another log-in password for who proves to have the account's e-mail address or phone. */
export const QVForgetPasswordPage = page(
  () => new QVForgetPasswordPageState(),
  (page) => (
    <CommonPage title={localized('forget_pwd_title')} className="gap-8" onSubmit={() => page.resetPassword()}>
      <AccountField
        account={page.account}
        toPhone={localized('swap_phone_reset')}
        toEmail={localized('swap_email_reset')}
        onChange={() => page.accountChanged()}
        onSwap={() => page.accountChanged()}
      />
      <CommonTextField
        title={localized('idcard_title')}
        placeholder={localized('idcard_placeholder')}
        controller={page.idCard}
        enterKeyHint="next"
      />
      <Code page={page} />
      <NewPasswordField
        title={localized('password_new_login_title')}
        placeholder={localized('password_new_placeholder')}
        controller={page.password}
      />
      <SubmitButton disabled={!page.isComplete}>{localized('next_step')}</SubmitButton>
      <CustomerServiceHelp />
    </CommonPage>
  ),
)

const Code = observer(({ page }: { page: QVForgetPasswordPageState }) => (
  <CodeField
    title={page.sentTo ? `${commonLocalized('smscode_sended')} ${page.sentTo}` : commonLocalized('captcha_title')}
    placeholder={localized(page.account.isPhone ? 'phone_code_placeholder' : 'email_code_placeholder')}
    controller={page.code}
    countDown={page.countDown}
    hasNoReceiver={!page.account.isValid}
    onSend={() => page.sendCaptcha()}
    enterKeyHint="next"
  />
))
