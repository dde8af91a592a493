import type { Biometric } from 'platform/biometrics'
import { device } from 'platform/device'
import { definePage } from 'qv_common/navigator/definePage'
import { pushPage } from 'qv_common/navigator/QVNavigator'
import { LoadedScreen } from 'qv_common/widgets/LoadedScreen'
import type { ReactNode } from 'react'

// The way from one page of this package to the next, whose code loads when it opens. A page in which something is set up
// closes with true when that is done; who opened it decides how to go on.

export const openUserCenterPage = definePage(
  'QVUserCenterPage',
  async () => (await import('./QVUserCenterPage')).QVUserCenterPage,
)
export const openAccountPage = definePage(
  'QVUserInfoDetail',
  async () => (await import('./QVUserInfoDetail')).QVUserInfoDetail,
)
export const openAccountManagePage = definePage(
  'QVUserAccountManage',
  async () => (await import('./QVUserAccountManage')).QVUserAccountManage,
)

const setting = () => import('./qv_user_center_setting/QVUserCenterSettingPage')
export const openSettingPage = definePage(
  'QVUserCenterSettingPage',
  async () => (await setting()).QVUserCenterSettingPage,
)
export const openLanguagePage = definePage(
  'QVUserCenterLanguagePage',
  async () => (await setting()).QVUserCenterLanguagePage,
)
export const openThemePage = definePage('QVUserCenterThemePage', async () => (await setting()).QVUserCenterThemePage)
export const openKlineThemePage = definePage(
  'QVUserCenterKlineThemePage',
  async () => (await setting()).QVUserCenterKlineThemePage,
)

export const openKYCStatusPage = definePage(
  'KYCStatusPage',
  async () => (await import('./qv_new_kyc/KYCStatusPage')).KYCStatusPage,
)
export const openKYCManualReviewPage = definePage(
  'KYCManualReviewPage',
  async () => (await import('./qv_new_kyc/KYCManualReviewPage')).KYCManualReviewPage,
)
export const openKYCUploadIDPhotoPage = definePage(
  'KYCUploadIDPhotoPage',
  async () => (await import('./qv_new_kyc/KYCUploadIDPhotoPage')).KYCUploadIDPhotoPage,
)

export const openSafeCenterPage = definePage(
  'QVUserCenterSafeCenterPage',
  async () => (await import('./qv_user_center_safecenter/QVUserCenterSafeCenterPage')).QVUserCenterSafeCenterPage,
)
export const openPasswordPage = definePage(
  'QVUserCenterPasswordPage',
  async () => (await import('./qv_user_center_safecenter/QVUserCenterPasswordPage')).QVUserCenterPasswordPage,
)
const google = () => import('./qv_user_center_safecenter/QVUserCenterGoogleAuthPage')
export const openGoogleAuthPage = definePage(
  'QVUserCenterGoogleAuthPage',
  async () => (await google()).QVUserCenterGoogleAuthPage,
)
export const openGoogleAuthStatePage = definePage(
  'QVUserCenterGoogleAuthStatePage',
  async () => (await google()).QVUserCenterGoogleAuthStatePage,
)
const authType = () => import('./qv_user_center_safecenter/QVUserCenterAuthTypeSettingPage')
export const openAuthTypeSettingPage = definePage(
  'QVUserCenterAuthTypeSettingPage',
  async () => (await authType()).QVUserCenterAuthTypeSettingPage,
)
export const openAuthTypeConfirmPage = definePage(
  'QVUserCenterAuthTypeConfirmPage',
  async () => (await authType()).QVUserCenterAuthTypeConfirmPage,
)

const gesture = async () =>
  (await import('./qv_user_center_safecenter/QVUserCenterGesturePasswordPage')).QVUserCenterGesturePasswordPage
export const openGesturePasswordPage = definePage('QVUserCenterGesturePasswordPage', gesture, {
  staysOnBack: device.isAndroid,
})

/** Lies over the client at once, before the page's own code is there, and until the user has passed it. */
const openLock = (name: string, load: (close: (isDone?: boolean) => void) => Promise<ReactNode>) =>
  pushPage<boolean>(name, (close) => <LoadedScreen load={() => load(close)} />, {
    fullscreenDialog: true,
    staysOnBack: true,
    holds: true,
  })

export const openGestureUnlockPage = () =>
  openLock('GestureUnlock', async (close) => {
    const Unlock = await gesture()
    return <Unlock type="Unlock" close={close} />
  })
export const openBiometricsUnlockPage = (kind: Biometric) =>
  openLock('BiometricsUnlock', async (close) => {
    const { BiometricAuthPage } = await import('./qv_user_center_safecenter/BiometricAuthPage')
    return <BiometricAuthPage kind={kind} close={close} />
  })
