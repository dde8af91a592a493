import { device } from 'platform/device'
import { definePage } from 'qv_common/navigator/definePage'

// The way from one page of this package to the next, whose code loads when it opens. A page in which something is set up
// closes with true when that is done; who opened it decides how to go on.

export const openUserCenterPage = definePage('QVUserCenterPage', () => import('./pages/home/QVUserCenterPage'))
export const openAccountPage = definePage('QVUserInfoDetail', () => import('./pages/profile/QVUserInfoDetail'))
export const openAccountManagePage = definePage('QVUserAccountManage', () => import('./pages/home/QVUserAccountManage'))

export const openSetNickNamePage = definePage('QVUserSetNickName', () => import('./pages/profile/QVUserSetNickName'))
export const showShareApp = async () => (await import('./pages/home/QVUserShareApp')).showShareApp()

export const openSettingPage = definePage(
  'QVUserCenterSettingPage',
  () => import('./pages/settings/QVUserCenterSettingPage'),
)
export const openNotificationPage = definePage(
  'QVUserCenterNotificationPage',
  () => import('./pages/settings/QVUserCenterNotificationPage'),
)
export const openAboutPage = definePage('QVUserCenterAboutPage', () => import('./pages/settings/QVUserCenterAboutPage'))
const choices = () => import('./pages/settings/QVUserCenterChoicePages')
export const openLanguagePage = definePage('QVUserCenterLanguagePage', choices)
export const openThemePage = definePage('QVUserCenterThemePage', choices)
export const openKlineThemePage = definePage('QVUserCenterKlineThemePage', choices)

export const openKYCStatusPage = definePage('KYCStatusPage', () => import('./pages/identity/KYCStatusPage'))
export const openKYCManualReviewPage = definePage(
  'KYCManualReviewPage',
  () => import('./pages/identity/KYCManualReviewPage'),
)
export const openKYCUploadIDPhotoPage = definePage(
  'KYCUploadIDPhotoPage',
  () => import('./pages/identity/KYCUploadIDPhotoPage'),
)

export const openSafeCenterPage = definePage(
  'QVUserCenterSafeCenterPage',
  () => import('./pages/security/QVUserCenterSafeCenterPage'),
)
export const openPasswordPage = definePage(
  'QVUserCenterPasswordPage',
  () => import('./pages/security/QVUserCenterPasswordPage'),
)
export const openSafeAuthPage = definePage(
  'QVUserCenterSafeAuthPage',
  () => import('./pages/security/QVUserCenterSafeAuthPage'),
)
const bound = () => import('./pages/security/QVUserCenterSafeAuthStatePage')
export const openSafeAuthStatePage = definePage('QVUserCenterSafeAuthStatePage', bound)
export const openSafeSecurityStatePage = definePage('QVUserCenterSafeSecurityStatePage', bound)
export const openDeviceListPage = definePage(
  'QVUserCenterDeviceListPage',
  () => import('./pages/security/QVUserCenterDeviceListPage'),
)
export const openDeviceDetailPage = definePage(
  'QVUserCenterDeviceDetailPage',
  () => import('./pages/security/QVUserCenterDeviceDetailPage'),
)
export const openAccountActionPage = definePage(
  'QVUserCenterAccountActionPage',
  () => import('./pages/security/QVUserCenterAccountActionPage'),
)
const google = () => import('./pages/security/QVUserCenterGoogleAuthPage')
export const openGoogleAuthPage = definePage('QVUserCenterGoogleAuthPage', google)
export const openGoogleAuthStatePage = definePage('QVUserCenterGoogleAuthStatePage', google)
const authType = () => import('./pages/security/QVUserCenterAuthTypeSettingPage')
export const openAuthTypeSettingPage = definePage('QVUserCenterAuthTypeSettingPage', authType)
export const openAuthTypeConfirmPage = definePage('QVUserCenterAuthTypeConfirmPage', authType)

const gesture = async () =>
  (await import('./pages/security/QVUserCenterGesturePasswordPage')).QVUserCenterGesturePasswordPage
export const openGesturePasswordPage = definePage('QVUserCenterGesturePasswordPage', gesture, {
  staysOnBack: device.isAndroid,
})
