import { observer } from 'mobx-react-lite'
import { copyText } from 'platform/clipboard'
import { PageState, page } from 'platform/PageState'
import { record, text } from 'platform/read'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { General } from 'qv_common/network/General'
import { AuthenticatorField, UserCodeField } from 'qv_common/widgets/CodeFields'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonForm, SubmitButton } from 'qv_common/widgets/CommonForm'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonTextField, TextFieldAction } from 'qv_common/widgets/CommonTextField'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { ListRow } from 'qv_common/widgets/ListRow'
import { pushWebPage } from 'qv_common/widgets/pushWebPage'
import { TextController } from 'qv_common/widgets/TextController'
import { Localized } from 'qv_localizable/Localized'
import { images } from '../../assets/images'
import { localized } from '../../common/localized'
import { updateUser } from '../../utils/updateUser'
import { openGoogleAuthPage } from '../openPages'

export type GoogleAuthType = 'set' | 'close'

export class QVUserCenterGoogleAuthPageState extends PageState {
  readonly secret = new TextController()
  readonly code = new TextController()
  readonly googleCode = new TextController()

  constructor(private readonly type: GoogleAuthType) {
    super()
  }

  override initState(): void {
    if (this.type === 'set') void this.loadSecret()
  }

  async loadSecret(): Promise<void> {
    const reply = await General.ask('vip', 'getGoogleSecret', {}, record({ secret: text }), { showErrorToast: true })
    if (reply) this.secret.text = reply.secret
  }

  /** Without a secret there would be nothing to bind. */
  get isComplete(): boolean {
    return (
      this.code.text !== '' && this.googleCode.text.length === 6 && (this.type === 'close' || this.secret.text !== '')
    )
  }

  async copy(): Promise<void> {
    await copyText(this.secret.text)
    CommonToast.show(localized('复制成功'), { toastType: 'success' })
  }

  /** Tells whether the exchange has taken the change. */
  async commit(): Promise<boolean> {
    const isSet = this.type === 'set'
    const params = {
      ...{ secret: isSet ? this.secret.text : '', googleCode: this.googleCode.text, oldgCode: '' },
      ...{ type: isSet ? '1' : '2', dynamicCode: this.code.text },
    }
    const shown = { showLoading: true, showMessageToast: true }
    if (!(await General.ask('vip', 'setGoogleCode', params, () => true, shown))) return false
    await updateUser({ googleAuth: isSet ? '1' : '0' })
    return true
  }
}

interface Props {
  type: GoogleAuthType
  /** With true when the authenticator is bound, or is no longer. */
  close: (isDone?: boolean) => void
}

const openDetails = () => {
  const url = defaultQVCacheManager.getData('verifierUrl')
  void pushWebPage(`${url}?lan=${Localized.lanShortNameService}`, { title: localized('更多细则') })
}

/** Binds an authenticator app to the account, or takes it away. */
export const QVUserCenterGoogleAuthPage = page(
  ({ type }: Props) => new QVUserCenterGoogleAuthPageState(type),
  (page, { type, close }) => (
    <main className="flex h-full flex-col bg-dark02">
      <CommonAppBar title={localized(type === 'set' ? '谷歌验证' : '关闭谷歌验证')} />
      <CommonForm
        className="gap-8"
        onSubmit={async () => {
          if (await page.commit()) close(true)
        }}
      >
        {type === 'set' && <Secret page={page} />}
        <UserCodeField controller={page.code} request={{ type: '8' }} enterKeyHint="next" />
        <AuthenticatorField controller={page.googleCode} />
        <SubmitButton disabled={!page.isComplete}>{localized('upload_auth_info')}</SubmitButton>
        {type === 'set' && (
          <>
            <p className="mt-12 whitespace-pre-line text-pretty text-12 text-gray02">{localized('google_tips')}</p>
            <button type="button" className="min-h-40 self-start font-medium text-12 text-main" onClick={openDetails}>
              {localized('更多细则')}
            </button>
          </>
        )}
      </CommonForm>
    </main>
  ),
)

const Secret = observer(({ page }: { page: QVUserCenterGoogleAuthPageState }) => (
  <CommonTextField title={localized('私钥')} controller={page.secret} readOnly>
    {page.secret.text ? (
      <TextFieldAction onPressed={() => page.copy()}>{localized('复制')}</TextFieldAction>
    ) : (
      <TextFieldAction onPressed={() => page.loadSecret()}>{localized('load_again')}</TextFieldAction>
    )}
  </CommonTextField>
))

const Shield = images['icon_google_auth.png']

/** The bound authenticator. */
export const QVUserCenterGoogleAuthStatePage = observer(({ close }: { close: () => void }) => {
  const turnOff = async () => {
    if (await openGoogleAuthPage({ type: 'close' })) close()
  }
  return (
    <CommonPage title={localized('谷歌验证')}>
      <section className="flex flex-col items-center gap-16 pt-24 pb-32 text-center">
        <Shield className="size-80 text-green" strokeWidth={1} />
        <p className="text-balance text-14 text-white02">{localized('谷歌二次验证APP可为您账户及提现提供保护')}</p>
      </section>
      <ListRow title={localized('关闭谷歌验证')} onTap={turnOff} />
    </CommonPage>
  )
})
