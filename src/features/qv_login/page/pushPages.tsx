import { definePage } from 'qv_common/navigator/definePage'
import { loginPageId } from '../utils/closeLogin'

// The way from one page of this package to the next, whose code loads when it opens.

export const pushLoginPage = definePage(
  'QVLoginPage',
  () => import('./QVLoginPage'),
  ({ fromSignup }) => ({ pageId: fromSignup ? undefined : loginPageId, fullscreenDialog: true }),
)

export const pushVerifyPage = definePage('QVVerifyPage', () => import('./QVVerifyPage'))

export const pushSignupPage = definePage(
  'QVSignupPage',
  () => import('./QVSignupPage'),
  ({ fromRegisterReminder }) => ({ pageId: fromRegisterReminder ? loginPageId : undefined }),
)

export const pushSignVerifyPage = definePage('QVSignVerifyPage', () => import('./QVSignVerifyPage'))

export const pushForgetPasswordPage = definePage('QVForgetPasswordPage', () => import('./QVForgetPasswordPage'))

export const pushForgetGoogleAuthPage = definePage('QVForgetGoogleAuthPage', () => import('./QVForgetGoogleAuthPage'), {
  fullscreenDialog: true,
})

export const pushCountryPage = definePage('QVCountryPage', () => import('./QVCountryPage'), { fullscreenDialog: true })

export const pushScanLogin = definePage('QVScanLogin', () => import('./QVScanLogin'))
