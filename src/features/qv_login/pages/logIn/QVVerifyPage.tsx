import { observer } from 'mobx-react-lite'
import { deviceInfo } from 'platform/device'
import { PageState, page } from 'platform/PageState'
import { done } from 'platform/read'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { General } from 'qv_common/network/General'
import { withErrors } from 'qv_common/network/withLoading'
import { QVLoginUtils } from 'qv_common/utils/QVLoginUtils'
import { AuthenticatorField, CodeField } from 'qv_common/widgets/CodeFields'
import { SubmitButton } from 'qv_common/widgets/CommonForm'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import { CountDown } from 'qv_common/widgets/CountDown'
import { TextController } from 'qv_common/widgets/TextController'
import { completeSignIn, SignInReply } from '../../actions/completeSignIn'
import { localized } from '../../assets/localized'
import type { SecondStep } from '../../model/SecondStep'
import { pushForgetGoogleAuthPage } from '../../openPages'
import { QVLoginGoogleAuthUtil } from '../../stores/QVLoginGoogleAuthUtil'
import { CustomerServiceHelp, NoCodeHelp } from '../../widgets/Help'
import { recommendAuthenticator } from './recommendAuthenticator'

export interface VerifyProps {
  step: SecondStep
  /** As typed. */
  userName: string
  password: string
  /** The exchange has never seen this device. */
  isDeviceVerify: boolean
}

export class QVVerifyPageState extends PageState {
  readonly code = new TextController()
  readonly googleCode = new TextController()
  readonly fundPassword = new TextController({ obscured: true })
  readonly countDown = new CountDown()

  constructor(private readonly asked: VerifyProps) {
    super()
  }

  override initState(): void {
    this.own(this.countDown.end)
    if (this.asked.step.needs.needDynamicCode && !this.asked.isDeviceVerify) void this.sendLoginCaptcha()
  }

  get hasFundPassword(): boolean {
    return this.asked.step.hasFundPassword
  }

  get isCommitEnabled(): boolean {
    const { needDynamicCode, needGoogleCode } = this.asked.step.needs
    return (
      (!needDynamicCode || this.code.text !== '') &&
      (!needGoogleCode || this.googleCode.text.length === 6) &&
      (!this.hasFundPassword || !this.asked.isDeviceVerify || this.fundPassword.text.length === 6)
    )
  }

  async sendLoginCaptcha(): Promise<void> {
    const { step, isDeviceVerify } = this.asked
    const params = {
      userId: step.userId,
      token: step.token,
      type: isDeviceVerify ? '1105' : '10',
      currency: '',
      email: '',
      countryCode: '',
      mobile: '',
    }
    const sent = await General.ask('vip', 'userSendCode', params, done, { ...withErrors, asGuest: true })
    if (sent && this.mounted) this.countDown.start()
  }

  /** After a refusal everything stays as it was typed. */
  async commit(): Promise<void> {
    const { step, userName, password } = this.asked
    const device = await deviceInfo()
    const params = {
      userName,
      password,
      countryCode: step.countryCode,
      newApp: '1',
      afsSessionId: '',
      dynamicCode: this.code.text,
      googleCode: this.googleCode.text,
      safePwd: this.fundPassword.text,
      deviceId: device.id,
      deviceName: device.name,
    }
    const reply = await General.ask('vip', 'loginV2', params, SignInReply, { ...withErrors, asGuest: true })
    if (!reply || !this.mounted) return
    QVLoginUtils.saveAsRegisteredToLocal()
    await completeSignIn(reply)
    if (!step.needs.needGoogleCode && QVUserInfoManager.sharedInstance.user.googleAuth !== '1')
      void recommendAuthenticator()
  }

  /** What is known of an earlier request for another authenticator decides what the next page shows. */
  async retrieveAuthenticator(): Promise<void> {
    const { userId, token, mobile, email, countryCode } = this.asked.step
    await QVLoginGoogleAuthUtil.instance.getVerifyUserInfo(userId, token)
    if (this.mounted) void pushForgetGoogleAuthPage({ userId, token, mobile, email, countryCode })
  }
}

/** Signs in with what the exchange asks for besides the password. */
export const QVVerifyPage = page(
  (asked: VerifyProps) => new QVVerifyPageState(asked),
  (page, { step, isDeviceVerify }) => (
    <CommonPage title={localized('verify_title')} className="gap-8" onSubmit={() => page.commit()}>
      {isDeviceVerify && <p className="text-pretty text-14 text-gray02">{localized('str_verify_device_hint')}</p>}
      {page.hasFundPassword && (
        <CommonTextField
          title={localized('str_verify_safe_pwd_title')}
          placeholder={localized('str_verify_safe_pwd_placeholder')}
          controller={page.fundPassword}
          enterKeyHint="next"
          autoFocus
        />
      )}
      {step.needs.needDynamicCode && (
        <CodeField
          title={localized('verify_dynamic_title')}
          placeholder={localized('verify_dynamic_title')}
          controller={page.code}
          countDown={page.countDown}
          onSend={() => page.sendLoginCaptcha()}
          enterKeyHint={step.needs.needGoogleCode ? 'next' : 'done'}
          autoFocus={!page.hasFundPassword}
        />
      )}
      {step.needs.needGoogleCode && (
        <GoogleCode page={page} autoFocus={!page.hasFundPassword && !step.needs.needDynamicCode} />
      )}
      <SubmitButton disabled={!page.isCommitEnabled}>{commonLocalized('提交')}</SubmitButton>
      {isDeviceVerify || !step.needs.needDynamicCode ? <CustomerServiceHelp /> : <NoCodeHelp />}
    </CommonPage>
  ),
)

const GoogleCode = observer(({ page, autoFocus }: { page: QVVerifyPageState; autoFocus: boolean }) => (
  <div className="flex flex-col">
    <AuthenticatorField
      title={localized('google_code_placeholder')}
      placeholder={localized('google_code_placeholder')}
      controller={page.googleCode}
      enterKeyHint="done"
      autoFocus={autoFocus}
    />
    <button
      type="button"
      className="min-h-40 self-end font-medium text-12 text-red"
      onClick={() => page.retrieveAuthenticator()}
    >
      {localized('retrieve_authenticator')}
    </button>
  </div>
))
