import { PageState, page } from 'platform/PageState'
import {
  checkWithdrawalValidationIsEnabledMixin,
  openJumpToVerifyDialogMixin,
} from 'qv_common/mixin/CommonWithdrawValidationMixin'
import type { QVUserInfo } from 'qv_common/model/QVUserInfo'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { General } from 'qv_common/network/General'
import { AuthenticatorField, UserCodeField } from 'qv_common/widgets/CodeFields'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonForm, SubmitButton } from 'qv_common/widgets/CommonForm'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import { ChoiceRows } from 'qv_common/widgets/ListRow'
import { TextController } from 'qv_common/widgets/TextController'
import { localized } from '../../common/localized'
import { updateUser } from '../../utils/updateUser'
import { openAuthTypeConfirmPage, openGoogleAuthPage, openPasswordPage } from '../openPages'

/** What the user wants to be asked for: when trading, or when withdrawing. */
export type AuthType = 'trade' | 'pay'

const kinds = {
  trade: {
    title: '交易验证方式',
    category: '2',
    field: 'tradeAuthenType',
    modes: { 1: '永不输入资金密码', 2: '6小时免输资金密码', 3: '每次交易均验证资金密码' },
  },
  pay: {
    title: '提现验证方式',
    category: '3',
    field: 'withdrawAuthenType',
    modes: { 2: '资金密码+谷歌验证', 3: '资金密码+手机/邮箱验证+谷歌验证' },
  },
} as const

const user = (): Partial<QVUserInfo> => QVUserInfoManager.sharedInstance.userInfo ?? {}

export class QVUserCenterAuthTypeSettingPageState extends PageState {
  /** The code of the chosen mode, or one that no row has. */
  mode: string

  constructor(readonly type: AuthType) {
    super()
    this.mode = user()[kinds[type].field] ?? ''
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
          disabled={!(page.mode in modes)}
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
      ...{ category, type: this.mode, safePwd: this.password.text },
      ...{ dynamicCode: this.code.text, googleCode: this.googleCode.text },
    }
    const shown = { showLoading: true, showMessageToast: true }
    if (!(await General.ask('vip', 'changeAuth', params, () => true, shown))) return false
    const flags = { paySmsAuth: this.mode === '3' ? '1' : '0', payGoogleAuth: '1' }
    await updateUser({ [field]: this.mode, ...(this.type === 'pay' && flags) })
    return true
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
    <main className="flex h-full flex-col bg-dark02">
      <CommonAppBar title={localized(kinds[type].title)} />
      <CommonForm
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
            inputMode="numeric"
          />
        ) : (
          <>
            <UserCodeField controller={page.code} request={{ type: '9' }} enterKeyHint="next" />
            <AuthenticatorField controller={page.googleCode} />
          </>
        )}
        <SubmitButton>{localized('upload_auth_info')}</SubmitButton>
      </CommonForm>
    </main>
  ),
)
