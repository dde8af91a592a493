import { PageState, page } from 'platform/PageState'
import {
  checkWithdrawalValidationIsEnabledMixin,
  openJumpToVerifyDialogMixin,
} from 'qv_common/mixin/CommonWithdrawValidationMixin'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { changeUser } from 'qv_common/network/changeUser'
import { AuthenticatorField, UserCodeField } from 'qv_common/widgets/CodeFields'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { SubmitButton } from 'qv_common/widgets/CommonForm'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import { ChoiceRows } from 'qv_common/widgets/ListRow'
import { TextController } from 'qv_common/widgets/TextController'
import { localized } from '../../assets/localized'
import { openAuthTypeConfirmPage, openGoogleAuthPage, openPasswordPage } from '../../openPages'

/** What the user wants to be asked for: when trading, or when withdrawing. */
export type AuthType = 'trade' | 'pay'

const kinds = {
  trade: {
    title: '交易验证方式',
    category: '2',
    field: 'tradeAuthenType',
    modes: { 1: '永不输入资金密码', 2: '6小时免输资金密码', 3: '每次交易均验证资金密码' },
    /** What stands for no choice. */
    none: '0',
  },
  pay: {
    title: '提现验证方式',
    category: '3',
    field: 'withdrawAuthenType',
    modes: { 2: '资金密码+谷歌验证', 3: '资金密码+手机/邮箱验证+谷歌验证' },
    none: '1',
  },
} as const

const user = () => QVUserInfoManager.sharedInstance.user

export class QVUserCenterAuthTypeSettingPageState extends PageState {
  /** The code of the chosen mode. */
  mode: string

  constructor(readonly type: AuthType) {
    super()
    const { field, modes, none } = kinds[type]
    const mode = user()[field] ?? ''
    this.mode = mode in modes ? mode : none
  }

  override initState(): void {
    if (this.type === 'pay' && !checkWithdrawalValidationIsEnabledMixin()) openJumpToVerifyDialogMixin(2)
  }

  /** A mode can be chosen when what it asks for is set up. */
  async choose(mode: string): Promise<void> {
    if (user().isHadSecurePassword !== '1' && !(await openPasswordPage({ type: 'payPasswordSet' }))) return
    if (this.type === 'pay' && user().googleAuth !== '1' && !(await openGoogleAuthPage({ type: 'set' }))) return
    this.mode = mode
  }
}

export const QVUserCenterAuthTypeSettingPage = page(
  ({ type }: { type: AuthType }) => new QVUserCenterAuthTypeSettingPageState(type),
  (page, { type }) => {
    const { title, modes } = kinds[type]
    return (
      <CommonPage title={localized(title)}>
        <ChoiceRows
          options={Object.entries(modes).map(([value, text]) => ({ value, title: localized(text) }))}
          chosen={page.mode}
          onChoice={(mode) => void page.choose(mode)}
        />
        <CommonButton
          className="mt-24 h-48 w-full"
          onClick={() => void openAuthTypeConfirmPage({ type, mode: page.mode })}
        >
          {localized('upload_auth_info')}
        </CommonButton>
      </CommonPage>
    )
  },
)

export class QVUserCenterAuthTypeConfirmPageState extends PageState {
  readonly password = new TextController({ obscured: true })
  readonly code = new TextController()
  readonly googleCode = new TextController()

  constructor(
    private readonly type: AuthType,
    private readonly mode: string,
  ) {
    super()
  }

  /** Tells whether the exchange has taken the mode. */
  async commit(): Promise<boolean> {
    const { category, field } = kinds[this.type]
    const params = {
      category,
      type: this.mode,
      safePwd: this.password.text,
      dynamicCode: this.code.text,
      googleCode: this.googleCode.text,
    }
    const flag = (modes: string[]) => (modes.includes(this.mode) ? '1' : '0')
    const asked = { paySmsAuth: flag(['1', '3']), payGoogleAuth: flag(['2', '3']) }
    const change = { [field]: this.mode, ...(this.type === 'pay' && asked) }
    // After a refusal, the mode that holds already would look like one that was taken.
    return changeUser('vip', 'changeAuth', params, user()[field] === this.mode ? {} : change)
  }
}

interface ConfirmProps {
  type: AuthType
  mode: string
  close: (isDone?: boolean) => void
}

/** The proof that it is the user who wants another mode. */
export const QVUserCenterAuthTypeConfirmPage = page(
  ({ type, mode }: ConfirmProps) => new QVUserCenterAuthTypeConfirmPageState(type, mode),
  (page, { type, close }) => (
    <CommonPage
      title={localized(kinds[type].title)}
      className="gap-8"
      onSubmit={async () => {
        if (await page.commit()) close(true)
      }}
    >
      {type === 'trade' ? (
        <CommonTextField
          title={localized('资金密码')}
          placeholder={localized('资金密码')}
          controller={page.password}
          autoComplete="off"
        />
      ) : (
        <>
          <UserCodeField controller={page.code} request={{ type: '9' }} enterKeyHint="next" />
          {user().googleAuth === '1' && <AuthenticatorField controller={page.googleCode} />}
        </>
      )}
      <SubmitButton>{localized('upload_auth_info')}</SubmitButton>
    </CommonPage>
  ),
)
