import { device } from 'platform/device'
import { definePage } from 'qv_common/navigator/definePage'

// The way from one page of this package to the next, whose code loads when it opens. A page in which something is set up
// closes with true when that is done; who opened it decides how to go on.

export const openUserCenterPage = definePage('QVUserCenterPage', () => import('./QVUserCenterPage'))
export const openAccountPage = definePage('QVUserInfoDetail', () => import('./QVUserInfoDetail'))
export const openAccountManagePage = definePage('QVUserAccountManage', () => import('./QVUserAccountManage'))

export const openSetNickNamePage = definePage('QVUserSetNickName', () => import('./QVUserSetNickName'))
export const showShareApp = async () => (await import('./QVUserShareApp')).showShareApp()

export const openSettingPage = definePage(
  'QVUserCenterSettingPage',
  () => import('./qv_user_center_setting/QVUserCenterSettingPage'),
)
export const openNotificationPage = definePage(
  'QVUserCenterNotificationPage',
  () => import('./qv_user_center_setting/QVUserCenterNotificationPage'),
)
export const openAboutPage = definePage(
  'QVUserCenterAboutPage',
  () => import('./qv_user_center_setting/QVUserCenterAboutPage'),
)
const choices = () => import('./qv_user_center_setting/QVUserCenterChoicePages')
export const openLanguagePage = definePage('QVUserCenterLanguagePage', choices)
export const openThemePage = definePage('QVUserCenterThemePage', choices)
export const openKlineThemePage = definePage('QVUserCenterKlineThemePage', choices)

export const openKYCStatusPage = definePage('KYCStatusPage', () => import('./qv_new_kyc/KYCStatusPage'))
export const openKYCManualReviewPage = definePage(
  'KYCManualReviewPage',
  () => import('./qv_new_kyc/KYCManualReviewPage'),
)
export const openKYCUploadIDPhotoPage = definePage(
  'KYCUploadIDPhotoPage',
  () => import('./qv_new_kyc/KYCUploadIDPhotoPage'),
)

export const openSafeCenterPage = definePage(
  'QVUserCenterSafeCenterPage',
  () => import('./qv_user_center_safecenter/QVUserCenterSafeCenterPage'),
)
export const openPasswordPage = definePage(
  'QVUserCenterPasswordPage',
  () => import('./qv_user_center_safecenter/QVUserCenterPasswordPage'),
)
export const openSafeAuthPage = definePage(
  'QVUserCenterSafeAuthPage',
  () => import('./qv_user_center_safecenter/QVUserCenterSafeAuthPage'),
)
const bound = () => import('./qv_user_center_safecenter/QVUserCenterSafeAuthStatePage')
export const openSafeAuthStatePage = definePage('QVUserCenterSafeAuthStatePage', bound)
export const openSafeSecurityStatePage = definePage('QVUserCenterSafeSecurityStatePage', bound)
export const openDeviceListPage = definePage(
  'QVUserCenterDeviceListPage',
  () => import('./qv_user_center_safecenter/QVUserCenterDeviceListPage'),
)
export const openDeviceDetailPage = definePage(
  'QVUserCenterDeviceDetailPage',
  () => import('./qv_user_center_safecenter/QVUserCenterDeviceDetailPage'),
)
export const openAccountActionPage = definePage(
  'QVUserCenterAccountActionPage',
  () => import('./qv_user_center_safecenter/QVUserCenterAccountActionPage'),
)
const google = () => import('./qv_user_center_safecenter/QVUserCenterGoogleAuthPage')
export const openGoogleAuthPage = definePage('QVUserCenterGoogleAuthPage', google)
export const openGoogleAuthStatePage = definePage('QVUserCenterGoogleAuthStatePage', google)
const authType = () => import('./qv_user_center_safecenter/QVUserCenterAuthTypeSettingPage')
export const openAuthTypeSettingPage = definePage('QVUserCenterAuthTypeSettingPage', authType)
export const openAuthTypeConfirmPage = definePage('QVUserCenterAuthTypeConfirmPage', authType)

const gesture = async () =>
  (await import('./qv_user_center_safecenter/QVUserCenterGesturePasswordPage')).QVUserCenterGesturePasswordPage
export const openGesturePasswordPage = definePage('QVUserCenterGesturePasswordPage', gesture, {
  staysOnBack: device.isAndroid,
})
