import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { changeUser } from 'qv_common/network/changeUser'
import { AuthenticatorField, UserCodeField } from 'qv_common/widgets/CodeFields'
import { SubmitButton } from 'qv_common/widgets/CommonForm'
import { CommonImage } from 'qv_common/widgets/CommonImage'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonTextField, PhonePrefix } from 'qv_common/widgets/CommonTextField'
import { TextController } from 'qv_common/widgets/TextController'
import { phoneFormat } from 'qv_common/widgets/textFormats'
import type { QvLogin } from 'qv_login/QvLogin'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { type ComponentProps, useState } from 'react'
import { localized } from '../../assets/localized'
import { maskAccount } from '../../model/mask'

export type SafeAuthType = 'phone' | 'email'

const kinds = {
  phone: {
    title: '手机认证',
    /** The kind of code that goes to what is to be bound, and to what is bound already. */
    codes: { wanted: '1007', bound: '1008' },
    isValid: (account: string) => /^\d{5,11}$/.test(account),
  },
  email: {
    title: '邮箱认证',
    codes: { wanted: '1005', bound: '1006' },
    isValid: (account: string) => /^\w+([-+.]\w+)*@\w+([-.]\w+)*\.\w+([-.]\w+)*$/.test(account),
  },
} as const

export class QVUserCenterSafeAuthPageState extends PageState {
  readonly account = new TextController()
  readonly wantedCode = new TextController()
  readonly boundCode = new TextController()
  readonly googleCode = new TextController()
  readonly password = new TextController({ obscured: true })
  country = { code: '+86', icon: '' }

  constructor(readonly type: SafeAuthType) {
    super()
  }

  private get user() {
    return QVUserInfoManager.sharedInstance.user
  }
  get hasGoogle(): boolean {
    return this.user.googleAuth === '1'
  }
  get hasPassword(): boolean {
    return this.user.isHadSecurePassword === '1'
  }

  get isValid(): boolean {
    return kinds[this.type].isValid(this.account.text)
  }

  get isComplete(): boolean {
    return (
      this.isValid &&
      this.wantedCode.text !== '' &&
      this.boundCode.text !== '' &&
      (!this.hasGoogle || this.googleCode.text.length === 6)
    )
  }

  /** What is bound already, without the country of a number. */
  get bound(): string {
    const { email = '', mobileNumber = '' } = this.user
    return this.type === 'phone' ? email : mobileNumber.replace(/^.* /, '')
  }

  /** Both codes are asked for with the account that is to be bound. */
  request(receiver: 'wanted' | 'bound') {
    const type = kinds[this.type].codes[receiver]
    return this.type === 'phone'
      ? { type, countryCode: this.country.code, mobile: this.account.text }
      : { type, email: this.account.text }
  }

  async chooseCountry(): Promise<void> {
    const country = await QVModuleService.pages<QvLogin>('qv_login')?.CountryChoice()
    if (!country?.code) return
    this.country = country
    this.account.text = phoneFormat(country.code, 11)(this.account.text) ?? ''
  }

  /** Tells whether the exchange has bound the account. */
  async commit(): Promise<boolean> {
    const isPhone = this.type === 'phone'
    const [account, { code: countryCode }] = [this.account.text, this.country]
    const params = {
      ...(isPhone ? { mobile: account, countryCode } : { email: account }),
      emailCode: (isPhone ? this.boundCode : this.wantedCode).text,
      mobileCode: (isPhone ? this.wantedCode : this.boundCode).text,
      safePwd: this.password.text,
      googleCode: this.googleCode.text,
    }
    return isPhone
      ? changeUser('user', 'doAuthMobile', params, { mobileNumber: `${countryCode} ${account}` })
      : changeUser('user', 'doAuthEmail', params, { email: account })
  }
}

interface Props {
  type: SafeAuthType
  /** With true when the account is bound. */
  close: (isBound?: boolean) => void
}

/** Binds a phone number or an e-mail address to the account. */
export const QVUserCenterSafeAuthPage = page(
  ({ type }: Props) => new QVUserCenterSafeAuthPageState(type),
  (page, { type, close }) => {
    const [wanted, bound] =
      type === 'phone' ? (['手机验证码', '邮箱验证码'] as const) : (['邮箱验证码', '手机验证码'] as const)
    return (
      <CommonPage
        title={localized(kinds[type].title)}
        className="gap-8"
        onSubmit={async () => {
          if (await page.commit()) close(true)
        }}
      >
        {type === 'phone' ? <PhoneField page={page} /> : <EmailField page={page} />}
        <BindingCodeField
          // Who corrects the account gets a code for the new one at once.
          key={page.country.code + page.account.text}
          receiver={page.account.text}
          placeholder={localized(wanted)}
          controller={page.wantedCode}
          request={page.request('wanted')}
          hasNoReceiver={!page.isValid}
        />
        <BindingCodeField
          receiver={page.bound}
          placeholder={localized(bound)}
          controller={page.boundCode}
          request={page.request('bound')}
        />
        {page.hasGoogle && <AuthenticatorField controller={page.googleCode} enterKeyHint="next" />}
        {page.hasPassword && (
          <CommonTextField
            title={localized('资金密码')}
            placeholder={localized('资金密码')}
            controller={page.password}
            inputMode="numeric"
            autoComplete="off"
          />
        )}
        <SubmitButton disabled={!page.isComplete}>{localized('upload_auth_info')}</SubmitButton>
        <p className="mt-8 text-12 text-gray02">{localized('如果您丢失了安全项，请登录官网进行重置。')}</p>
      </CommonPage>
    )
  },
)

const PhoneField = observer(({ page }: { page: QVUserCenterSafeAuthPageState }) => (
  <CommonTextField
    title={localized('手机')}
    placeholder={localized('请输入手机号')}
    controller={page.account}
    format={phoneFormat(page.country.code, 11)}
    type="tel"
    autoComplete="tel-national"
    enterKeyHint="next"
    prefix={
      <PhonePrefix countryCode={page.country.code} onPressed={() => page.chooseCountry()}>
        {page.country.icon && <CommonImage src={page.country.icon} className="size-20 object-cover" />}
      </PhonePrefix>
    }
  />
))

const EmailField = observer(({ page }: { page: QVUserCenterSafeAuthPageState }) => (
  <CommonTextField
    title={localized('邮箱')}
    placeholder={localized('请输入邮箱')}
    controller={page.account}
    format={(typed) => typed.replace(/\s/g, '')}
    inputMode="email"
    autoComplete="email"
    autoCapitalize="none"
    enterKeyHint="next"
  />
))

interface CodeProps extends ComponentProps<typeof UserCodeField> {
  receiver: string
}

/** Its title tells to whom the code went. */
const BindingCodeField = observer(function BindingCodeField({ receiver, ...field }: CodeProps) {
  const [isSent, setSent] = useState(false)
  return (
    <UserCodeField
      {...field}
      title={
        isSent ? `${commonLocalized('smscode_sended')} ${maskAccount(receiver)}` : commonLocalized('captcha_title')
      }
      onSent={() => setSent(true)}
      enterKeyHint="next"
    />
  )
})
