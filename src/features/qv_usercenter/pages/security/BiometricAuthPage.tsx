import { type Biometric, biometrics } from 'platform/biometrics'
import { device } from 'platform/device'
import { PageState, page } from 'platform/PageState'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVRedPacket } from 'qv_red_packet/QVRedPacket'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { askOwner } from './askOwner'

interface Props {
  kind: Biometric
  /** With true when the phone knew its owner. */
  close: (isPassed?: boolean) => void
  /** This is the screen that Android opens for the question, while the same page covers the client. */
  isOwnScreen?: boolean
}

function openOwnScreen(kind: Biometric): void {
  const params = JSON.stringify({ biometricAuthType: kind === 'face' ? 0 : 1 })
  QVModuleService.use<QVRedPacket>('qv_red_packet')?.moduleCallNewFeatureActivity('showBiometricsUnlock', params)
}

class BiometricAuthPageState extends PageState {
  wasAsked = false
  /** The phone has nothing by which it could know its owner. */
  isImpossible = false

  constructor(private readonly props: Props) {
    super()
  }

  override initState(): void {
    // Once by itself, as soon as there is somebody to ask.
    this.whileVisible(
      () => [this.wasAsked],
      (wasAsked) => {
        if (wasAsked) return
        const timer = setTimeout(() => void this.unlock(), 1000)
        return () => clearTimeout(timer)
      },
    )
  }

  async unlock(): Promise<void> {
    const { kind, isOwnScreen, close } = this.props
    this.wasAsked = true
    this.isImpossible = !(await biometrics.kinds()).includes(kind)
    if (this.isImpossible) return
    if (device.isAndroid && !isOwnScreen) openOwnScreen(kind)
    else if (await askOwner(kind)) close(true)
  }

  /** The lock ends with the session, and the log-in opens. */
  async useOtherAccount(): Promise<void> {
    await QVUserInfoManager.sharedInstance.logout({ all: true })
    if (this.props.isOwnScreen) this.props.close()
  }
}

const Logo = images['icon_about_logo.png']

/** Lies over the client until the phone knows its owner. */
export const BiometricAuthPage = page(
  (props: Props) => new BiometricAuthPageState(props),
  (page, { kind }) => {
    const Icon = images[kind === 'face' ? 'icon_faceid.png' : 'icon_fingerprint.png']
    const tip = kind === 'face' ? '点击进行面容解锁' : '点击进行指纹解锁'
    return (
      <main className="flex h-full flex-col items-center overflow-y-auto bg-dark02 px-32 pt-104 text-center text-14 text-gray02">
        <Logo className="size-100 shrink-0" />
        <p className="mt-20">Hi</p>
        <button
          type="button"
          className="mt-8 min-h-44 px-16 font-medium text-red"
          onClick={() => void page.useOtherAccount()}
        >
          {localized('使用其他账号登录')}
        </button>
        <button
          type="button"
          className="mt-76 flex flex-col items-center gap-20 p-12"
          onClick={() => void page.unlock()}
        >
          <Icon className="size-88 text-red" strokeWidth={1} />
          <span className="text-pretty">{localized(page.isImpossible ? 'no_biometrics' : tip)}</span>
        </button>
      </main>
    )
  },
)
