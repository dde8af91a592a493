import { deviceInfo } from 'platform/device'
import { PageState, page } from 'platform/PageState'
import { settings } from 'platform/settings'
import { AppsflyerSdk } from 'qv_appsflyer/AppsflyerSdk'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { General } from 'qv_common/network/General'
import { withErrors } from 'qv_common/network/withLoading'
import { QVLoginUtils } from 'qv_common/utils/QVLoginUtils'
import { CodeField } from 'qv_common/widgets/CodeFields'
import { SubmitButton } from 'qv_common/widgets/CommonForm'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CountDown } from 'qv_common/widgets/CountDown'
import { TextController } from 'qv_common/widgets/TextController'
import { completeSignIn, SignInReply } from '../../actions/completeSignIn'
import { sendSignUpCode } from '../../actions/sendCode'
import { localized } from '../../assets/localized'
import { NoCodeHelp } from '../../widgets/Help'

export type SignVerifyType = 'phone' | 'email'

export interface SignVerifyProps {
  /** The address or number that the code went to. */
  account: string
  type: SignVerifyType
  countryCode?: string
  password?: string
  /** The invitation code. */
  recommend?: string
  /** Binds a Google account, whose address is the account, in place of signing up with a password. */
  isGoogleEnabled?: boolean
  platformName?: string
  userId?: string
}

export class QVSignVerifyPageState extends PageState {
  readonly code = new TextController()
  readonly countDown = new CountDown()
  wasSentAgain = false

  constructor(private readonly asked: SignVerifyProps) {
    super()
  }

  override initState(): void {
    this.countDown.start()
    this.own(this.countDown.end)
  }

  get hint(): string {
    return this.wasSentAgain
      ? `${commonLocalized('smscode_sended')}: ${this.asked.account}`
      : commonLocalized('captcha_title')
  }

  async sendCaptcha(): Promise<void> {
    const { account, type, countryCode, isGoogleEnabled } = this.asked
    const isPhone = type === 'phone' && !isGoogleEnabled
    const sent = await sendSignUpCode({ [isPhone ? 'phone' : 'email']: account, countryCode })
    if (!sent || !this.mounted) return
    this.countDown.start()
    this.wasSentAgain = true
  }

  /** A refusal leaves the typed code for another try. */
  async commit(): Promise<void> {
    const { isGoogleEnabled } = this.asked
    const reply = await (isGoogleEnabled ? this.#bindGoogle() : this.#register())
    if (!reply || !this.mounted) return
    if (!isGoogleEnabled) noteSignUp()
    await completeSignIn(reply)
  }

  async #register() {
    const { account, type, countryCode = '', password = '', recommend = '' } = this.asked
    const device = await deviceInfo()
    const params = {
      userType: type === 'phone' ? '1' : '2',
      userName: account,
      countryCode,
      loginPwd: password,
      msgCode: this.code.text,
      afsSessionId: '',
      recommendCode: recommend,
      deviceId: device.id,
      deviceName: device.name,
    }
    return General.ask('vip', 'registerV2', params, SignInReply, { ...withErrors, asGuest: true })
  }

  #bindGoogle() {
    const { account: email, countryCode = '', platformName, userId } = this.asked
    const params = { email, countryCode, dynamicCode: this.code.text, platformName, userId }
    return General.ask('vip', 'socialMediaBind', params, SignInReply, { ...withErrors, asGuest: true })
  }
}

/** For the campaign that brought the user, and for the home tab, which need not remind anyone of signing up now. */
function noteSignUp(): void {
  new AppsflyerSdk({ afDevKey: settings.attributionKey })
    .logEvent('af_complete_registration', { af_registration_method: 'registerV2' })
    .catch((error) => console.warn(`The sign-up was not counted. ${error}`))
  QVLoginUtils.saveAsRegisteredToLocal()
}

/** Proves a new account with the code that was just sent to it, and signs in. */
export const QVSignVerifyPage = page(
  (asked: SignVerifyProps) => new QVSignVerifyPageState(asked),
  (page, { type }) => (
    <CommonPage title={localized('verify_title')} onSubmit={() => page.commit()}>
      <p className="line-clamp-2 break-words py-10 font-medium text-16 text-gray02">{page.hint}</p>
      <CodeField
        controller={page.code}
        placeholder={localized(type === 'email' ? 'email_code_placeholder' : 'phone_code_placeholder')}
        countDown={page.countDown}
        onSend={() => page.sendCaptcha()}
        enterKeyHint="done"
        autoFocus
      />
      <SubmitButton disabled={!page.code.text}>{commonLocalized('提交')}</SubmitButton>
      <NoCodeHelp />
    </CommonPage>
  ),
)
