import { type Biometric, biometrics } from 'platform/biometrics'
import { PageState, page } from 'platform/PageState'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { images } from '../../assets/images'
import { localized } from '../../common/localized'

interface Props {
  kind: Biometric
  /** With true when the phone knew its owner. */
  close: (isDone?: boolean) => void
}

export class BiometricAuthPageState extends PageState {
  constructor(private readonly props: Props) {
    super()
  }

  override initState(): void {
    const timer = setTimeout(() => void this.unlock(), 1000)
    this.own(() => clearTimeout(timer))
    this.own(QVUserInfoManager.sharedInstance.addObserver({ didLogout: () => this.props.close() }))
  }

  async unlock(): Promise<void> {
    const { kind, close } = this.props
    if (await biometrics.authenticate(kind, localized('设置指纹密码，需要验证您的指纹'))) close(true)
  }

  useOther(): void {
    void QVUserInfoManager.sharedInstance.logout({ all: true })
    void QVModuleService.pushPage('qv_login', 'LoginPage')
  }
}

/** Lies over the client until the phone knows its owner. */
export const BiometricAuthPage = page(
  (props: Props) => new BiometricAuthPageState(props),
  (page, { kind }) => {
    const Icon = images[kind === 'face' ? 'icon_faceid.png' : 'icon_fingerprint.png']
    return (
      <main className="flex h-full flex-col items-center bg-dark02 pt-160">
        <button type="button" className="flex flex-col items-center gap-20 p-16" onClick={() => void page.unlock()}>
          <Icon className="size-88 text-red" strokeWidth={1} />
          <span className="text-14 text-gray02">
            {localized(kind === 'face' ? '点击进行面容解锁' : '点击进行指纹解锁')}
          </span>
        </button>
        <button
          type="button"
          className="mt-auto mb-24 min-h-44 px-16 text-14 text-white02"
          onClick={() => page.useOther()}
        >
          {localized('使用其他账号登录')}
        </button>
      </main>
    )
  },
)
