import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { QVCommonHintAction, QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { QVAppPreferences } from 'qv_common/model/QVAppPreferences'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { openLogin } from 'qv_common/utils/signedIn'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { GesturePassword, MiniGesturePassword } from 'qv_common/widgets/GesturePassword'
import { localized } from '../../assets/localized'

export type GesturePasswordType = 'Setting' | 'Unlock' | 'Close'

const errors = {
  TooShort: '最少四个点连接，请重新绘制',
  Differ: '与上次绘制不一致，请重新设置',
  Incorrectness: '输入手势密码错误',
} as const

export class QVUserCenterGesturePasswordPageState extends PageState {
  readonly preferences = QVAppPreferences.sharedInstance
  /** What the small picture shows. */
  drawn = ''
  /** The pattern to be, once it is drawn; it takes a second time. */
  first = ''
  error: keyof typeof errors | undefined = undefined

  constructor(
    private readonly type: GesturePasswordType,
    private readonly close: (isDone?: boolean) => void,
  ) {
    super()
  }

  get message(): string {
    if (this.error) return localized(errors[this.error])
    return localized(this.first ? '请再次绘制密码' : '请绘制手势密码')
  }

  follow(pattern: string): void {
    this.drawn = pattern
    this.error = undefined
  }

  tooShort(): void {
    this.drawn = ''
    this.error = 'TooShort'
  }

  async finish(pattern: string): Promise<void> {
    try {
      if (this.type === 'Setting') return await this.#set(pattern)
      if (!(await this.preferences.checkGesturePassword(pattern))) return await this.#refuse()
      if (this.type === 'Close') await this.preferences.saveGesturePassword('')
      this.close(true)
    } catch (error) {
      console.error('The pattern was neither checked nor kept:', error)
      CommonToast.show(commonLocalized('status_network_error'), { toastType: 'failed' })
    }
  }

  async #set(pattern: string): Promise<void> {
    if (pattern === this.first) {
      await this.preferences.saveGesturePassword(pattern)
      this.close(true)
      return
    }
    this.error = this.first ? 'Differ' : undefined
    this.first = this.first ? '' : pattern
    this.drawn = ''
  }

  async #refuse(): Promise<void> {
    this.drawn = ''
    if (this.preferences.getWrongGestures() < 5) {
      this.error = 'Incorrectness'
      return
    }
    // First of all: who ends the client now must not get five more.
    const signingOut = this.giveUp()
    void QVCommonHintDialog.show({
      title: commonLocalized('tips'),
      content: localized('您已经连续5次输错手势密码，手势密码已失效'),
      barrierDismissible: false,
      staysOnBack: true,
      actionList: [QVCommonHintAction.sure(commonLocalized('confirm'))],
    })
    await signingOut
  }

  /** Who does not know the pattern signs in again, and finds no other account of this device. */
  async giveUp(): Promise<void> {
    const signingOut = QVUserInfoManager.sharedInstance.logout({ all: true })
    // The lock ends with the session and opens the log-in by itself.
    if (this.type === 'Close') {
      QVNavigator.popToRoot()
      void openLogin()
    }
    await this.preferences.saveGesturePassword('')
    await signingOut
  }
}

const titles = { Setting: '设置手势密码', Unlock: '手势解锁', Close: '关闭手势密码' } as const

interface Props {
  type: GesturePasswordType
  /** With true when the right pattern was drawn. */
  close: (isDone?: boolean) => void
}

/** The pattern that locks the client: sets it, removes it, or opens the client with it. */
export const QVUserCenterGesturePasswordPage = page(
  ({ type, close }: Props) => new QVUserCenterGesturePasswordPageState(type, close),
  (page, { type }) => (
    <main aria-label={localized(titles[type])} className="flex h-full flex-col items-center overflow-y-auto bg-dark02">
      {type === 'Unlock' ? (
        <div className="h-[calc(env(safe-area-inset-top)+44px)] shrink-0" />
      ) : (
        <CommonAppBar className="w-full" useLargeTitle={false} title={localized(titles[type])} />
      )}
      <Drawn page={page} />
      <div className="mt-50 shrink-0">
        <GesturePassword
          selectedCallback={(pattern) => page.follow(pattern)}
          successCallback={(pattern) => void page.finish(pattern)}
          failCallback={() => page.tooShort()}
        />
      </div>
      {type === 'Unlock' && (
        <button
          type="button"
          className="mt-auto mb-24 min-h-44 shrink-0 px-16 text-12 text-white02"
          onClick={() => void page.giveUp()}
        >
          {localized('忘记手势密码')}
        </button>
      )}
    </main>
  ),
)

const Drawn = observer(({ page }: { page: QVUserCenterGesturePasswordPageState }) => (
  <>
    <div className="mt-50 shrink-0">
      <MiniGesturePassword pattern={page.drawn} />
    </div>
    <p role="status" className={`mt-24 min-h-24 px-24 text-center text-14 ${page.error ? 'text-red' : 'text-gray02'}`}>
      {page.message}
    </p>
  </>
))
