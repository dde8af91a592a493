import { deviceInfo } from 'platform/device'
import { PageState, page } from 'platform/PageState'
import { General, type QVNetworkError } from 'qv_common/network/General'
import { AppBarButton } from 'qv_common/widgets/CommonAppBar'
import { SubmitButton } from 'qv_common/widgets/CommonForm'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { TextController } from 'qv_common/widgets/TextController'
import type { SyntheticEvent } from 'react'
import { completeSignIn, SignInReply } from '../../actions/completeSignIn'
import { captchaFields, withCaptcha } from '../../actions/withCaptcha'
import { localized } from '../../assets/localized'
import { SecondStep } from '../../model/SecondStep'
import { closeLogin, pushForgetPasswordPage, pushSignupPage, pushVerifyPage } from '../../openPages'
import { AccountField } from '../../widgets/AccountField'
import { Enter } from '../../widgets/Enter'
import { GoogleLogin } from '../../widgets/GoogleLogin'
import { LoginAccount } from '../../widgets/LoginAccount'

export class QVLoginPageState extends PageState {
  readonly account = new LoginAccount({ takesAnyEmail: true })
  readonly password = new TextController({ obscured: true })

  get isLoginEnabled(): boolean {
    return this.password.text !== '' && this.account.isValid
  }

  clearPassword(): void {
    this.password.text = ''
  }

  /** The form begins anew, except between the two countries that it starts with. */
  countryChosen(): void {
    const { phone, countryCode } = this.account
    if (countryCode === '+86' || countryCode === '+1') return
    phone.text = ''
    phone.tips = ''
    this.clearPassword()
  }

  async login(): Promise<void> {
    const { account, password } = this
    if (!account.text) {
      account.field.tips = localized('email_invalidate_tips')
      account.field.focus()
      return
    }
    account.field.unfocus()
    password.unfocus()
    const device = await deviceInfo()
    const params = {
      userName: account.text,
      password: password.text,
      countryCode: account.isPhone ? account.countryCode : '',
      dynamicCode: '',
      googleCode: '',
      newApp: '1',
      deviceId: device.id,
      deviceName: device.name,
    }
    const request = (answer: string) =>
      General.doRequest('vip', 'loginV2', { ...params, ...captchaFields(answer) }, SignInReply, {
        showLoading: true,
        asGuest: true,
      })
    try {
      const { data } = await withCaptcha(request)
      // Who has closed the page meanwhile no longer wants to sign in.
      if (this.mounted) await completeSignIn(data)
    } catch (error) {
      if (this.mounted) this.#onRefusal(error as QVNetworkError)
    }
  }

  #onRefusal({ code, message, data }: QVNetworkError): void {
    if (code !== '1025' && (data as { login2?: object } | undefined)?.login2) {
      this.#goOn(data, code === '1035')
      return
    }
    CommonToast.show(message)
    if (code === '1025') closeLogin()
  }

  /** The password is right, but the exchange wants more. */
  #goOn(data: unknown, isDeviceVerify: boolean): void {
    try {
      const step = SecondStep(data)
      void pushVerifyPage({ step, userName: this.account.text, password: this.password.text, isDeviceVerify })
    } catch (error) {
      console.error('The second step cannot be read:', error)
      CommonToast.show(General.handleError(error).message)
    }
  }
}

const prevent = (event: SyntheticEvent) => event.preventDefault()
/** Not even while the password is shown. */
const notCopied = { onCopy: prevent, onCut: prevent, onDragStart: prevent }

export interface LoginProps {
  /** Opened over the sign-up page. */
  fromSignup?: boolean
}

/** Signs in with an e-mail address or a phone number and a password. */
export const QVLoginPage = page(
  () => new QVLoginPageState(),
  (page, { fromSignup }: LoginProps) => (
    <CommonPage
      isClose
      title={localized('login_title')}
      actions={
        !fromSignup && (
          <AppBarButton className="font-medium text-red" onClick={() => pushSignupPage()}>
            {localized('signup_title')}
          </AppBarButton>
        )
      }
      onSubmit={() => page.login()}
    >
      <Enter place={0}>
        <AccountField
          account={page.account}
          toPhone={localized('swap_phone_login')}
          toEmail={localized('swap_email_login')}
          onSwap={() => page.clearPassword()}
          onCountry={() => page.countryChosen()}
          phoneLength={11}
        />
      </Enter>
      <Enter place={1} className="pt-8">
        <CommonTextField
          title={localized('password_title')}
          placeholder={localized('password_placeholder')}
          controller={page.password}
          name="password"
          autoComplete="current-password"
          autoCapitalize="none"
          enterKeyHint="go"
          {...notCopied}
        />
      </Enter>
      <Enter place={2} className="flex flex-col">
        <button
          type="button"
          className="min-h-40 self-end font-medium text-12 text-red"
          onClick={() => pushForgetPasswordPage()}
        >
          {localized('forget_password_tips')}
        </button>
        <SubmitButton disabled={!page.isLoginEnabled}>{localized('login_button')}</SubmitButton>
      </Enter>
      <GoogleLogin account={page.account} />
    </CommonPage>
  ),
)
