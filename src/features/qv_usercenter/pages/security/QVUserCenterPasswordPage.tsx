import { reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { changeUser } from 'qv_common/network/changeUser'
import { AuthenticatorField, UserCodeField } from 'qv_common/widgets/CodeFields'
import { SubmitButton } from 'qv_common/widgets/CommonForm'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import { NewPasswordField, newPassword } from 'qv_common/widgets/NewPasswordField'
import { TextController } from 'qv_common/widgets/TextController'
import type { TextFormat } from 'qv_common/widgets/TextInput'
import { localized } from '../../assets/localized'

export type PasswordType = 'loginPasswordModify' | 'payPasswordModify' | 'payPasswordSet'

const titles = {
  loginPasswordModify: '更改登录密码',
  payPasswordModify: '更改资金密码',
  payPasswordSet: '设置资金密码',
} as const

const sixDigits: TextFormat = (typed) => typed.replace(/\D/g, '').slice(0, 6)
const fundPassword = () =>
  new TextController({ obscured: true, check: (text) => (/^\d{6}$/.test(text) ? '' : localized('6位数字密码')) })

export class QVUserCenterPasswordPageState extends PageState {
  readonly current = new TextController({ obscured: true })
  readonly password: TextController
  readonly repeated: TextController
  readonly code = new TextController()
  readonly googleCode = new TextController()
  readonly isLogin: boolean
  readonly #sent = new Set<string>()

  constructor(readonly type: PasswordType) {
    super()
    this.isLogin = type === 'loginPasswordModify'
    this.password = this.isLogin ? newPassword() : fundPassword()
    this.repeated = new TextController({
      obscured: true,
      check: (text) => (text === this.password.text ? '' : localized('两次密码不一致')),
    })
  }

  override initState(): void {
    // Either field can put it right, and the message stands under the one that the user may not be in.
    const clear = (isRight: boolean) => {
      if (isRight) this.repeated.tips = ''
    }
    this.own(reaction(() => this.repeated.isValid, clear))
  }

  get hasGoogle(): boolean {
    return QVUserInfoManager.sharedInstance.user.googleAuth === '1'
  }

  get isComplete(): boolean {
    const isSet = this.type === 'payPasswordSet'
    return (
      (isSet ? !this.hasGoogle || this.googleCode.text.length === 6 : this.current.text !== '') &&
      this.password.isValid &&
      this.repeated.isValid &&
      this.code.text !== ''
    )
  }

  /** Tells whether the exchange has taken the password. */
  async commit(): Promise<boolean> {
    const isFirst = this.type === 'payPasswordSet'
    const params = {
      newPassword: this.password.text,
      oldPassword: isFirst ? undefined : this.current.text,
      dynamicCode: this.code.text,
      type: this.isLogin ? '1' : '2',
      googleCode: this.googleCode.text,
    }
    if (!isFirst) return changeUser('vip', 'resetPwd', params, {}, { lost: commonLocalized('new_password_may_hold') })
    const first = { secret: this.password.text, sent: this.#sent, hint: localized('fund_password_set_before') }
    // With it, withdrawals ask for more proofs.
    return changeUser('vip', 'resetPwd', params, { isHadSecurePassword: '1' }, { needsRecord: true, first })
  }
}

interface Props {
  type: PasswordType
  /** With true when the password is set. */
  close: (isSet?: boolean) => void
}

/** Another log-in password, or the one that trades and withdrawals ask for. */
export const QVUserCenterPasswordPage = page(
  ({ type }: Props) => new QVUserCenterPasswordPageState(type),
  (page, { type, close }) => {
    const repeat = page.isLogin
      ? { maxLength: 29, autoComplete: 'new-password' }
      : { format: sixDigits, inputMode: 'numeric' as const, autoComplete: 'off' }
    return (
      <CommonPage
        title={localized(titles[type])}
        className="gap-8"
        onSubmit={async () => {
          if (await page.commit()) close(true)
        }}
      >
        {type !== 'payPasswordSet' && <CurrentPassword page={page} />}
        {page.isLogin ? (
          <NewPasswordField
            title={localized('新密码')}
            placeholder={localized('至少8个字符，大小写字母和数字')}
            controller={page.password}
          />
        ) : (
          <CommonTextField
            title={localized(type === 'payPasswordSet' ? '资金密码' : '新资金密码')}
            placeholder={localized('6位数字密码')}
            controller={page.password}
            format={sixDigits}
            inputMode="numeric"
            autoComplete="off"
            enterKeyHint="next"
          />
        )}
        <CommonTextField
          title={localized('确认密码')}
          placeholder={localized('请再次输入密码')}
          controller={page.repeated}
          enterKeyHint="next"
          {...repeat}
        />
        <UserCodeField controller={page.code} request={{ type: '9' }} enterKeyHint="next" />
        {page.hasGoogle && <AuthenticatorField controller={page.googleCode} />}
        <SubmitButton disabled={!page.isComplete}>{localized(page.isLogin ? 'next' : 'upload_auth_info')}</SubmitButton>
        {!page.isLogin && (
          <p className="mt-8 whitespace-pre-line text-12 text-gray02">
            {type === 'payPasswordModify' && `${localized('一天一次修改資金密碼相關操作')}\n`}
            {localized('如果您丢失了安全项，请登录官网进行重置。')}
          </p>
        )}
      </CommonPage>
    )
  },
)

const CurrentPassword = observer(({ page }: { page: QVUserCenterPasswordPageState }) => (
  <CommonTextField
    title={localized(page.isLogin ? '当前密码' : '当前资金密码')}
    placeholder={localized(page.isLogin ? '请输入当前密码' : '当前资金密码')}
    controller={page.current}
    autoComplete={page.isLogin ? 'current-password' : 'off'}
    autoCapitalize="none"
    enterKeyHint="next"
  />
))
