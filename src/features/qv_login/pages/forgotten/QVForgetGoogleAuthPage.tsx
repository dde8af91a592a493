import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { done, record, text } from 'platform/read'
import { wait } from 'platform/timer'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { QVNavigator, stillHere } from 'qv_common/navigator/QVNavigator'
import { General } from 'qv_common/network/General'
import { withErrors, withMessage } from 'qv_common/network/withLoading'
import { copy } from 'qv_common/utils/copy'
import { takePhoto } from 'qv_common/utils/takePhoto'
import { uploadPictures } from 'qv_common/utils/uploadPictures'
import { AuthenticatorField, CodeField } from 'qv_common/widgets/CodeFields'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { SubmitButton } from 'qv_common/widgets/CommonForm'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonTextField, TextFieldAction } from 'qv_common/widgets/CommonTextField'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { CountDown } from 'qv_common/widgets/CountDown'
import { TextController } from 'qv_common/widgets/TextController'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { QVLoginGoogleAuthUtil } from '../../stores/QVLoginGoogleAuthUtil'

export interface ForgetGoogleAuthProps {
  /** Whose sign-in stopped at the authenticator, with the token that it has brought so far. */
  userId: string
  token: string
  mobile: string
  email: string
  countryCode: string
}

export class QVForgetGoogleAuthPageState extends PageState {
  /** The key for the new authenticator app, once the exchange has made one. */
  readonly secret = new TextController()
  readonly dynamicCode = new TextController()
  readonly googleCode = new TextController()
  readonly countDown = new CountDown()
  photo?: File = undefined
  photoUrl = ''

  constructor(private readonly asked: ForgetGoogleAuthProps) {
    super()
  }

  override initState(): void {
    this.own(this.countDown.end)
    this.own(() => URL.revokeObjectURL(this.photoUrl))
    if (this.isOpen) void this.loadKey()
  }

  /** No earlier request is in the way of another. */
  get isOpen(): boolean {
    return QVLoginGoogleAuthUtil.instance.status.status === 2
  }

  applyAgain(): void {
    QVLoginGoogleAuthUtil.instance.applyAgain()
    void this.loadKey()
  }

  /** The first one stays: it may be in the authenticator app already. */
  async loadKey(): Promise<void> {
    const { userId, token } = this.asked
    const Secret = record({ secret: text })
    const reply = await General.ask('vip', 'getGoogleSecretNew', { userId, token }, Secret, {
      ...withErrors,
      asGuest: true,
    })
    this.secret.text ||= reply?.secret ?? ''
  }

  async sendCode(): Promise<void> {
    const { userId, token, mobile, email, countryCode } = this.asked
    const params = {
      token,
      userId,
      type: '2',
      encryptNumber: mobile,
      encryptEmail: email,
      countryCode,
      lot_number: '',
      pass_token: '',
      gen_time: '',
      captcha_output: '',
      newApp: '1',
    }
    const sent = await General.ask('vip', 'userSendCode', params, done, { ...withErrors, asGuest: true })
    if (sent && this.mounted) this.countDown.start()
  }

  copy(): Promise<void> {
    return copy(this.secret.text, localized('copy_successfully'), { toastType: 'success' })
  }

  async takePicture(): Promise<void> {
    const photo = await takePhoto()
    if (!photo || !this.mounted) return
    URL.revokeObjectURL(this.photoUrl)
    this.photoUrl = URL.createObjectURL(photo)
    this.photo = photo
  }

  async submit(): Promise<void> {
    const { secret, photo, dynamicCode, googleCode } = this
    if (!secret.text) return this.#ask('load_key_first')
    if (!dynamicCode.text) return this.#ask('enter_dynamic_code', dynamicCode)
    if (!googleCode.text) return this.#ask('enter_google_code', googleCode)
    if (!photo) return this.#ask('upload_photoid')

    const isHere = stillHere()
    const { userId, token } = this.asked
    const typed = { secret: secret.text, dynamicCode: dynamicCode.text, googleCode: googleCode.text }
    const [file] = (await uploadPictures([photo], { type: '5', userId, token, page: this })) ?? []
    if (!file) return
    const params = { userId, token, type: '3', ...typed, realImg: file.filePath }
    if (!(await General.ask('vip', 'setGoogleCode', params, done, { ...withMessage, asGuest: true }))) return
    // Time to read what the exchange says.
    await wait(2000)
    if (isHere()) QVNavigator.popToRoot()
  }

  #ask(text: Parameters<typeof localized>[0], field?: TextController): void {
    CommonToast.show(localized(text))
    field?.focus()
  }
}

/** Asks for another authenticator, and tells what became of an earlier request. */
export const QVForgetGoogleAuthPage = page(
  (asked: ForgetGoogleAuthProps) => new QVForgetGoogleAuthPageState(asked),
  (page) => (
    <CommonPage
      title={localized('forget_google_auth')}
      className="gap-10"
      onSubmit={page.isOpen ? () => page.submit() : undefined}
    >
      {page.isOpen ? <Form page={page} /> : <Status page={page} />}
    </CommonPage>
  ),
)

const Status = observer(({ page }: { page: QVForgetGoogleAuthPageState }) => {
  const { status, memo, addTimeShow } = QVLoginGoogleAuthUtil.instance.status
  const isRefused = status === 1
  const Icon = images[isRefused ? 'icon_user_ga_na.png' : 'icon_user_ga_under_review.png']
  return (
    <section className="flex flex-col items-center px-8 pt-24 text-center">
      <Icon className={`size-80 shrink-0 ${isRefused ? 'text-red' : 'text-yellow'}`} strokeWidth={1.2} />
      <h2 className="mt-20 font-medium text-18 text-white01">
        {localized(isRefused ? 'audit_failure' : 'audit_checking')}
      </h2>
      <p className="mt-20 text-balance break-words text-14 text-white02">
        {status === 0 ? localized('retrieve_google_authenticator', { '${date}': addTimeShow }) : memo}
      </p>
      {isRefused && (
        <CommonButton className="mt-30 h-48 w-full" onClick={() => page.applyAgain()}>
          {localized('recertification')}
        </CommonButton>
      )}
    </section>
  )
})

const Form = observer(({ page }: { page: QVForgetGoogleAuthPageState }) => (
  <>
    <CommonTextField title={localized('new_private_key')} controller={page.secret} disabled>
      {page.secret.text ? (
        <TextFieldAction onPressed={() => page.copy()}>{localized('copy')}</TextFieldAction>
      ) : (
        <TextFieldAction onPressed={() => page.loadKey()}>{localized('load_key')}</TextFieldAction>
      )}
    </CommonTextField>
    <CodeField
      title={localized('verify_dynamic_title')}
      placeholder={localized('verify_dynamic_title')}
      controller={page.dynamicCode}
      countDown={page.countDown}
      onSend={() => page.sendCode()}
      enterKeyHint="next"
    />
    <AuthenticatorField
      title={localized('new_google_authentication_code')}
      placeholder={localized('new_google_authentication_code')}
      controller={page.googleCode}
      enterKeyHint="done"
    />
    <Photo page={page} />
    <h2 className="mt-10 font-medium text-14 text-white01">{localized('notice')}</h2>
    <p className="font-medium text-12 text-gray02">{localized('please_install_and_open_the_google_authenticator')}</p>
    <p className="font-medium text-12 text-gray02">{localized('please_enter_the_new_authentication_code')}</p>
    <SubmitButton>{commonLocalized('提交')}</SubmitButton>
  </>
))

const Drawing = images['kyc_photo.png']

const Photo = observer(({ page }: { page: QVForgetGoogleAuthPageState }) => {
  const label = localized('Please_hold_your_ID_document_and_personal_signature')
  return (
    <div className="mt-20">
      <p className="mb-10 font-medium text-14 text-gray02">{label}</p>
      <button
        type="button"
        aria-label={label}
        className="grid h-145 w-full place-items-center overflow-hidden rounded-4 bg-dark03 text-gray02"
        onClick={() => page.takePicture()}
      >
        {page.photoUrl ? (
          <img src={page.photoUrl} alt="" className="h-125 w-full object-contain" />
        ) : (
          <Drawing className="h-125 w-187" />
        )}
      </button>
    </div>
  )
})
