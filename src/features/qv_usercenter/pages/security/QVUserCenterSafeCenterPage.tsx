import { observer } from 'mobx-react-lite'
import { type Biometric, biometrics } from 'platform/biometrics'
import { PageState, page } from 'platform/PageState'
import { images as common } from 'qv_common/assets/images'
import { QVAppPreferences } from 'qv_common/model/QVAppPreferences'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonSwitcher } from 'qv_common/widgets/CommonSwitcher'
import { ListLine, ListRow } from 'qv_common/widgets/ListRow'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import {
  openAccountActionPage,
  openAuthTypeSettingPage,
  openDeviceListPage,
  openGesturePasswordPage,
  openGoogleAuthPage,
  openGoogleAuthStatePage,
  openPasswordPage,
  openSafeAuthPage,
  openSafeAuthStatePage,
  openSafeSecurityStatePage,
} from '../../openPages'
import { askOwner } from './askOwner'
import type { SafeAuthType } from './QVUserCenterSafeAuthPage'

/** The four protections of an account, and what a tap on each opens. */
function protections() {
  const { email, mobileNumber, googleAuth, isHadSecurePassword } = QVUserInfoManager.sharedInstance.user
  const openAccount = (type: SafeAuthType, isDone: boolean) => () =>
    isDone ? openSafeAuthStatePage({ type }) : openSafeAuthPage({ type })
  const [hasEmail, hasPhone, hasGoogle, hasPassword] = [
    !!email,
    !!mobileNumber,
    googleAuth === '1',
    isHadSecurePassword === '1',
  ]
  return [
    { icon: 'icon_email_auth.png', title: '邮箱验证', isDone: hasEmail, open: openAccount('email', hasEmail) },
    { icon: 'icon_phone_auth.png', title: '手机验证', isDone: hasPhone, open: openAccount('phone', hasPhone) },
    {
      icon: 'icon_google_auth.png',
      title: '谷歌验证',
      isDone: hasGoogle,
      open: () => (hasGoogle ? openGoogleAuthStatePage() : openGoogleAuthPage({ type: 'set' })),
    },
    {
      icon: 'icon_security_auth.png',
      title: '资金密码',
      isDone: hasPassword,
      open: () => (hasPassword ? openSafeSecurityStatePage() : openPasswordPage({ type: 'payPasswordSet' })),
    },
  ] as const
}
type Protection = ReturnType<typeof protections>[number]

class QVUserCenterSafeCenterPageState extends PageState {
  /** What the phone can check. */
  biometrics: readonly Biometric[] = []

  override initState(): void {
    void biometrics.kinds().then((kinds) => {
      this.biometrics = kinds
    })
    // Something may have been set up without an answer, and the question for the record lost, too.
    this.whileVisible(
      () => [],
      () => void QVUserInfoManager.sharedInstance.requestUserInfo(),
    )
  }
}

/** How well the account is protected, and all that protects it. */
export const QVUserCenterSafeCenterPage = page(
  (_: object) => new QVUserCenterSafeCenterPageState(),
  (page) => {
    const all = protections()
    return (
      <CommonPage title={localized('安全')}>
        <header className="flex items-center justify-between gap-12">
          <h2 className="font-medium text-16 text-white01">{localized('双重身份验证')}</h2>
          <Strength count={all.filter(({ isDone }) => isDone).length} />
        </header>
        <p className="mt-8 text-pretty text-12 text-gray02">
          {localized('为保护您的账户安全，请尽快完成以下验证，建议开启谷歌验证')}
        </p>
        <div className="my-16 grid grid-cols-2 gap-12">
          {all.map((one) => (
            <Tile key={one.title} {...one} />
          ))}
        </div>
        <ListRow title={localized('登录密码')} onTap={() => void openPasswordPage({ type: 'loginPasswordModify' })} />
        <ListRow title={localized('设备管理')} onTap={() => void openDeviceListPage()} />
        <ListLine />
        <ListRow title={localized('账户活动')} onTap={() => void openAccountActionPage()} />
        <ListRow title={localized('交易验证方式')} onTap={() => void openAuthTypeSettingPage({ type: 'trade' })} />
        <ListLine />
        <ListRow title={localized('提现验证方式')} onTap={() => void openAuthTypeSettingPage({ type: 'pay' })} />
        <GestureRow />
        {(['face', 'fingerprint'] as const).map(
          (kind) => page.biometrics.includes(kind) && <BiometricRow key={kind} kind={kind} />,
        )}
      </CommonPage>
    )
  },
)

const Strength = observer(({ count }: { count: number }) => (
  <span role="img" aria-label={`${count} / 4`} className="flex gap-4">
    {[0, 1, 2, 3].map((bar) => (
      <i key={bar} className={`h-4 w-24 -skew-x-20 ${count > bar ? 'bg-green' : 'bg-dark05'}`} />
    ))}
  </span>
))

const Arrow = common['icon_right_arrow_big.png']

const Tile = observer(({ icon, title, isDone, open }: Protection) => {
  const Icon = images[icon]
  return (
    <button
      type="button"
      className="flex items-center gap-8 rounded-8 bg-dark03 p-12 text-left"
      onClick={() => void open()}
    >
      <span className="flex min-w-0 flex-1 flex-col gap-4">
        <Icon className="size-28 text-white02" strokeWidth={1.5} />
        <span className="text-14 text-white02">{localized(title)}</span>{' '}
        <span className={`text-12 ${isDone ? 'text-green' : 'text-yellow'}`}>
          {localized(isDone ? 'done' : 'not_done')}
        </span>
      </span>
      <Arrow className="size-16 shrink-0 text-gray02" />
    </button>
  )
})

/** The switch follows the stored pattern: the page that a tap opens sets or removes it. */
const GestureRow = observer(() => (
  <ListRow title={localized('手势密码')}>
    <CommonSwitcher
      aria-label={localized('手势密码')}
      value={QVAppPreferences.sharedInstance.hasGesturePassword}
      onChange={(on) => void openGesturePasswordPage({ type: on ? 'Setting' : 'Close' })}
    />
  </ListRow>
))

/** Either way takes the right finger or face. */
const BiometricRow = observer(({ kind }: { kind: Biometric }) => {
  const preferences = QVAppPreferences.sharedInstance
  const isFace = kind === 'face'
  const title = localized(isFace ? '面容ID解锁' : '指纹解锁')
  const turn = async (on: boolean) => {
    if (!(await askOwner(kind))) return
    if (isFace) preferences.saveHasFaceID(on)
    else preferences.saveHasFingerprint(on)
  }
  return (
    <ListRow title={title}>
      <CommonSwitcher
        aria-label={title}
        value={isFace ? preferences.hasFaceID : preferences.hasFingerprint}
        onChange={(on) => void turn(on)}
      />
    </ListRow>
  )
})
