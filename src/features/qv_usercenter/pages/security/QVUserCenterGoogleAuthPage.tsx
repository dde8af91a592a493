import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { record, text } from 'platform/read'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { changeUser } from 'qv_common/network/changeUser'
import { General } from 'qv_common/network/General'
import { type ShownOptions, withErrors } from 'qv_common/network/withLoading'
import { copy } from 'qv_common/utils/copy'
import { openServicePage } from 'qv_common/utils/servicePages'
import { AuthenticatorField, UserCodeField } from 'qv_common/widgets/CodeFields'
import { SubmitButton } from 'qv_common/widgets/CommonForm'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { LoadingView } from 'qv_common/widgets/CommonStatusView'
import { CommonTextField, TextFieldAction } from 'qv_common/widgets/CommonTextField'
import { ListRow } from 'qv_common/widgets/ListRow'
import { QrCode } from 'qv_common/widgets/QrCode'
import { TextController } from 'qv_common/widgets/TextController'
import { localized } from '../../assets/localized'
import { openGoogleAuthPage } from '../../openPages'
import { SafeState } from './SafeState'

export type GoogleAuthType = 'set' | 'close'

/** What authenticator apps read. */
const addressOf = (secret: string, account: string) =>
  `otpauth://totp/QV:${encodeURIComponent(account)}?secret=${secret}&issuer=QV`

export class QVUserCenterGoogleAuthPageState extends PageState {
  readonly secret = new TextController()
  readonly code = new TextController()
  readonly googleCode = new TextController()
  /** The last request for the secret brought none. */
  lacksSecret = false
  readonly #sent = new Set<string>()

  constructor(private readonly type: GoogleAuthType) {
    super()
  }

  override initState(): void {
    if (this.type === 'set') void this.loadSecret({})
  }

  async loadSecret(shown: ShownOptions): Promise<void> {
    this.lacksSecret = false
    const reply = await General.ask('vip', 'getGoogleSecret', {}, record({ secret: text }), shown)
    this.lacksSecret = !reply
    // A second one would come too late: the app may hold the first already.
    if (reply && !this.secret.text) this.secret.text = reply.secret
  }

  /** Without a secret there would be nothing to bind. */
  get isComplete(): boolean {
    return (
      this.code.text !== '' && this.googleCode.text.length === 6 && (this.type === 'close' || this.secret.text !== '')
    )
  }

  copy(): Promise<void> {
    return copy(this.secret.text, localized('复制成功'), { toastType: 'success' })
  }

  /** Tells whether the exchange has taken the change. */
  async commit(): Promise<boolean> {
    const isSet = this.type === 'set'
    const params = {
      secret: this.secret.text,
      googleCode: this.googleCode.text,
      oldgCode: '',
      type: isSet ? '1' : '2',
      dynamicCode: this.code.text,
    }
    const first = { secret: this.secret.text, sent: this.#sent, hint: localized('authenticator_set_before') }
    return changeUser('vip', 'setGoogleCode', params, { googleAuth: isSet ? '1' : '0' }, isSet ? { first } : {})
  }
}

interface Props {
  type: GoogleAuthType
  /** With true when the authenticator is bound, or is no longer. */
  close: (isDone?: boolean) => void
}

/** Binds an authenticator app to the account, or takes it away. */
export const QVUserCenterGoogleAuthPage = page(
  ({ type }: Props) => new QVUserCenterGoogleAuthPageState(type),
  (page, { type, close }) => (
    <CommonPage
      title={localized('谷歌验证')}
      className="gap-8"
      onSubmit={async () => {
        if (await page.commit()) close(true)
      }}
    >
      {type === 'set' && <Secret page={page} />}
      <UserCodeField controller={page.code} request={{ type: '8' }} enterKeyHint="next" />
      <AuthenticatorField controller={page.googleCode} />
      <SubmitButton disabled={!page.isComplete}>{localized('upload_auth_info')}</SubmitButton>
      {type === 'set' && <Tips />}
    </CommonPage>
  ),
)

const Secret = observer(({ page }: { page: QVUserCenterGoogleAuthPageState }) => {
  const { userName = '' } = QVUserInfoManager.sharedInstance.user
  const secret = page.secret.text
  return (
    <>
      <CommonTextField title={localized('私钥')} controller={page.secret} readOnly>
        {secret && <TextFieldAction onPressed={() => page.copy()}>{localized('复制')}</TextFieldAction>}
        {!secret && page.lacksSecret && (
          <TextFieldAction onPressed={() => page.loadSecret(withErrors)}>{localized('load_again')}</TextFieldAction>
        )}
      </CommonTextField>
      <div className="my-8 size-140 self-center">
        {secret && <QrCode text={addressOf(secret, userName)} className="size-full rounded-8" />}
        {!secret && !page.lacksSecret && <LoadingView className="h-full" />}
      </div>
    </>
  )
})

const Tips = observer(() => (
  <section className="mt-12 text-12 text-gray02">
    <h2 className="font-medium text-14 text-white02">{commonLocalized('tips')}</h2>
    <p className="mt-8 whitespace-pre-line text-pretty">{localized('google_tips')}</p>
    <button
      type="button"
      className="min-h-40 font-medium text-main"
      onClick={() => openServicePage('verifierUrl', localized('更多细则'))}
    >
      {localized('更多细则')} &gt;
    </button>
  </section>
))

/** The bound authenticator. */
export const QVUserCenterGoogleAuthStatePage = observer(({ close }: { close: () => void }) => {
  const turnOff = async () => {
    if (await openGoogleAuthPage({ type: 'close' })) close()
  }
  return (
    <SafeState
      title={localized('谷歌认证')}
      icon="icon_safe_google.png"
      text={localized('谷歌二次验证APP可为您账户及提现提供保护')}
    >
      <ListRow title={localized('关闭谷歌验证')} onTap={turnOff} />
    </SafeState>
  )
})
