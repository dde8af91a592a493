import { oneOf, or, record, text, whole } from 'platform/read'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import {
  openBiometricsUnlockPage,
  openGestureUnlockPage,
  openGoogleAuthPage,
  openPasswordPage,
  openSafeCenterPage,
  openUserCenterPage,
} from './page/openPages'
import { openVerification } from './utils/verification'

const Password = record({ passwordType: or(text, '') })
const isFundPassword = oneOf('payPasswordSet', 'payPasswordModify')

const passwordType = (params: object) => {
  try {
    return isFundPassword(Password(params).passwordType)
  } catch {
    return 'loginPasswordModify'
  }
}

const Unlock = record({ biometricAuthType: whole })
const kindOf = (params: object) => (Unlock(params).biometricAuthType === 0 ? 'face' : 'fingerprint')

/** The account, its security and its settings as the other modules see them. */
export class QVUsercenter extends QVFeatureModule {
  readonly moduleName = 'qv_usercenter'

  /** Screens that a further window starts with. */
  override readonly interfaces = {
    showBiometricsUnlock: async (params: object) => {
      const { BiometricAuthPage } = await import('./page/qv_user_center_safecenter/BiometricAuthPage')
      return <BiometricAuthPage kind={kindOf(params)} close={() => QVNavigator.pop()} />
    },
    showQVUserCenterSafeCenterPage: async () => {
      const { QVUserCenterSafeCenterPage } = await import('./page/qv_user_center_safecenter/QVUserCenterSafeCenterPage')
      return <QVUserCenterSafeCenterPage />
    },
  }

  override readonly pages = {
    Home: () => openUserCenterPage(),
    BiometricsUnlock: (params: object) => openBiometricsUnlockPage(kindOf(params)),
    GestureUnlock: () => openGestureUnlockPage(),
    QVUserCertification: () => openVerification(),
    showTransitionPage: () => openVerification({ isBackToRoot: true }),
    PassWordPage: (params: object) => openPasswordPage({ type: passwordType(params) }),
    showQVUserCenterSafeCenterPage: () => openSafeCenterPage(),
    showQVUserCenterGoogleAuthPage: () => openGoogleAuthPage({ type: 'set' }),
  }
}
