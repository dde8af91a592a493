import { observer } from 'mobx-react-lite'
import { send } from 'platform/http'
import { PageState, page } from 'platform/PageState'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { WorldIpTool } from 'qv_common/network/WorldIpTool'
import { openServicePage } from 'qv_common/utils/servicePages'
import { AppBarButton } from 'qv_common/widgets/CommonAppBar'
import { SubmitButton } from 'qv_common/widgets/CommonForm'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import { NewPasswordField, newPassword } from 'qv_common/widgets/NewPasswordField'
import { pushWebPage } from 'qv_common/widgets/pushWebPage'
import { TextController } from 'qv_common/widgets/TextController'
import { Localized } from 'qv_localizable/Localized'
import { sendSignUpCode } from '../../actions/sendCode'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { pushLoginPage, pushSignVerifyPage } from '../../openPages'
import { AccountField } from '../../widgets/AccountField'
import { GoogleLogin } from '../../widgets/GoogleLogin'
import { LoginAccount } from '../../widgets/LoginAccount'
import type { SignVerifyProps } from './QVSignVerifyPage'

export interface SignupProps {
  /** Opened by the home tab's reminder, with no log-in page under it. */
  fromRegisterReminder?: boolean
}

/** The invitation code for those who bring none, or '' if the chat product has none to give. */
async function defaultInvitationCode(): Promise<string> {
  const reply = await send({ url: `https://css.${WorldIpTool.getDomain()}/parley/css/getString` })
  const text = (await reply.text()).trim()
  // Anything longer is somebody's error page.
  return reply.ok && /^[\w-]{1,32}$/.test(text) ? text : ''
}

export class QVSignupPageState extends PageState {
  readonly account = new LoginAccount()
  readonly password = newPassword()
  readonly recommend = new TextController()
  #defaultRecommend = ''

  override initState(): void {
    defaultInvitationCode().then(
      (code) => {
        this.#defaultRecommend = code
      },
      (error) => console.warn(`There is no invitation code. ${error}`),
    )
  }

  get isComplete(): boolean {
    return this.account.isValid && this.password.isValid
  }

  clearPassword(): void {
    this.password.text = ''
    this.password.tips = ''
  }

  async next(): Promise<void> {
    const { account, password, recommend } = this
    const asked: SignVerifyProps = {
      account: account.text,
      type: account.isPhone ? 'phone' : 'email',
      countryCode: account.countryCode,
      password: password.text,
      recommend: recommend.text.trim() || this.#defaultRecommend,
    }
    if ((await sendSignUpCode(account.receiver)) && this.mounted) void pushSignVerifyPage(asked)
  }
}

/** The first step to an account: who it is for. The code that proves it is asked for on the next page. */
export const QVSignupPage = page(
  () => new QVSignupPageState(),
  (page, { fromRegisterReminder }: SignupProps) => (
    <CommonPage
      title={localized('signup_title')}
      actions={<ToLogin isUnder={!fromRegisterReminder} />}
      className="gap-8"
      onSubmit={() => page.next()}
    >
      <AccountField
        account={page.account}
        toPhone={localized('swap_phone_signup')}
        toEmail={localized('swap_email_signup')}
        onSwap={() => page.clearPassword()}
      />
      <NewPasswordField
        title={localized('password_title')}
        placeholder={localized('password_placeholder')}
        controller={page.password}
      />
      <CommonTextField
        title={localized('recommend_title')}
        placeholder={localized('recommend_placeholder')}
        controller={page.recommend}
        enterKeyHint="next"
        isHiddenInput
      />
      <Policy />
      <SubmitButton disabled={!page.isComplete}>{localized('next_step')}</SubmitButton>
      <GoogleLogin account={page.account} />
    </CommonPage>
  ),
)

const ToLogin = observer(({ isUnder }: { isUnder: boolean }) => (
  <AppBarButton
    className="font-medium text-red"
    onClick={() => (isUnder ? QVNavigator.pop() : pushLoginPage({ fromSignup: true }))}
  >
    {localized('login_title')}
  </AppBarButton>
))

function showPolicy(): void {
  const title = localized('signup_policy')
  const url = `https://www.${WorldIpTool.getDomain()}/new-activity/service-agreement/en/index.html#/`
  if (Localized.lanShortNameService === 'cn') void openServicePage('agreementUrl', title)
  else void pushWebPage(url, { title })
}

const Tick = images['signup_policy.png']

const Policy = observer(() => (
  <p className="mt-4 flex items-center gap-6 text-12 text-gray02">
    <Tick className="size-15 shrink-0" />
    <span>
      {localized('signup_readed')}{' '}
      <button type="button" className="-my-14 py-14 font-medium text-red" onClick={showPolicy}>
        {localized('signup_policy')}
      </button>
    </span>
  </p>
))
