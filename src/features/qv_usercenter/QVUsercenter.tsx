import { oneOf, record, text, textOrEmpty, whole } from 'platform/read'
import { otherWindows } from 'platform/windows'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { General } from 'qv_common/network/General'
import { signedIn } from 'qv_common/utils/signedIn'
import { fromLinks, type Given, QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { answerHost, getMacAddress } from './calls/nativeHost'
import { openBiometricsUnlockPage, openGestureUnlockPage } from './lockPages'

const pages = () => import('./openPages')

async function openVerification(options?: { isBackToRoot: boolean }): Promise<unknown> {
  const verification = await import('./actions/verification')
  return verification.openVerification(options)
}

const Password = record({ passwordType: textOrEmpty })
const isFundPassword = oneOf('payPasswordSet', 'payPasswordModify')

const passwordType = (params: object) => {
  try {
    return isFundPassword(Password(params).passwordType)
  } catch {
    return 'loginPasswordModify'
  }
}

const Account = record({ authType: text })

/** Whom another feature has sent here to set something up finds the first page afterwards. */
async function thenBeginAnew(opened: Promise<boolean | undefined>): Promise<void> {
  if (await opened) QVNavigator.popToRoot()
}

const Unlock = record({ biometricAuthType: whole })
const kindOf = (params: object) => (Unlock(params).biometricAuthType === 0 ? 'face' : 'fingerprint')

/** The account, its security and its settings as the other modules see them. */
export class QVUsercenter extends QVFeatureModule {
  readonly moduleName = 'qv_usercenter'

  override readonly interfaces = {
    getMacAddress,
    // Screens that a further window starts with.
    showBiometricsUnlock: async (params: object) => {
      const { BiometricAuthPage } = await import('./pages/security/BiometricAuthPage')
      const close = (isPassed = false) => {
        if (isPassed) otherWindows.tell('unlocked', 'BiometricsUnlock')
        QVNavigator.pop()
      }
      return <BiometricAuthPage kind={kindOf(params)} isOwnScreen close={close} />
    },
    showQVUserCenterSafeCenterPage: async () => {
      const { QVUserCenterSafeCenterPage } = await import('./pages/security/QVUserCenterSafeCenterPage')
      return <QVUserCenterSafeCenterPage />
    },
  }

  override readonly pages = {
    Home: async () => (await pages()).openUserCenterPage(),
    BiometricsUnlock: (params: Given<typeof Unlock>) => openBiometricsUnlockPage({ kind: kindOf(params) }),
    GestureUnlock: () => openGestureUnlockPage({ type: 'Unlock' }),
    QVUserCertification: fromLinks(signedIn(() => openVerification())),
    showTransitionPage: () => openVerification({ isBackToRoot: true }),
    SetUserNikename: async () => (await pages()).openSetNickNamePage(),
    emailAuth: async () => (await pages()).openSafeAuthStatePage({ type: 'email' }),
    SafeAuth: async (params: Given<typeof Account>) =>
      (await pages()).openSafeAuthPage({ type: Account(params).authType === 'email' ? 'email' : 'phone' }),
    PassWordPage: async (params: Given<typeof Password>) => {
      const type = passwordType(params)
      const { openPasswordPage } = await pages()
      return type === 'payPasswordSet' ? thenBeginAnew(openPasswordPage({ type })) : openPasswordPage({ type })
    },
    showQVUserCenterSafeCenterPage: async () => (await pages()).openSafeCenterPage(),
    showQVUserCenterGoogleAuthPage: async () => thenBeginAnew((await pages()).openGoogleAuthPage({ type: 'set' })),
  }

  override async setup(): Promise<void> {
    await super.setup()
    answerHost({
      callVideoSubmit: async (args) => (await import('./actions/submitVideo')).submitVideo(args),
      showTransitionPage: () => {
        QVNavigator.popToRoot()
        void openVerification({ isBackToRoot: true })
      },
    })
  }

  /** What trades cost by the trader's VIP level. */
  override async setupProvider(): Promise<void> {
    const rates = await General.ask('newvip', 'getVipLevelRate', {}, (data) => data)
    if (rates) defaultQVCacheManager.saveData('KEY_VIP_LEVEL_RATE', rates)
  }
}
