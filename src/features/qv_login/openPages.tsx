import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { definePage } from 'qv_common/navigator/definePage'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'

// The way from one page of this package to the next, whose code loads when it opens.

/** The lowest of the log-in pages bears it, whichever that is. */
const loginPageId = 'qv_login_page'

export const pushLoginPage = definePage(
  'QVLoginPage',
  () => import('./pages/logIn/QVLoginPage'),
  ({ fromSignup }) => ({ pageId: fromSignup ? undefined : loginPageId, fullscreenDialog: true }),
)

export const pushVerifyPage = definePage('QVVerifyPage', () => import('./pages/logIn/QVVerifyPage'))

export const pushSignupPage = definePage(
  'QVSignupPage',
  () => import('./pages/signUp/QVSignupPage'),
  ({ fromRegisterReminder }) => ({ pageId: fromRegisterReminder ? loginPageId : undefined }),
)

export const pushSignVerifyPage = definePage('QVSignVerifyPage', () => import('./pages/signUp/QVSignVerifyPage'))

export const pushForgetPasswordPage = definePage(
  'QVForgetPasswordPage',
  () => import('./pages/forgotten/QVForgetPasswordPage'),
)

export const pushForgetGoogleAuthPage = definePage(
  'QVForgetGoogleAuthPage',
  () => import('./pages/forgotten/QVForgetGoogleAuthPage'),
  {
    fullscreenDialog: true,
  },
)

const pushCountryPage = definePage('QVCountryPage', () => import('./pages/country/QVCountryPage'), {
  fullscreenDialog: true,
})

/** Ends with the chosen country, which the device keeps, or with nothing. */
export async function chooseCountry() {
  const country = await pushCountryPage()
  if (country) defaultQVCacheManager.saveData('KEY_COUNTRY_INFO', JSON.stringify(country))
  return country
}

export const pushScanLogin = definePage('QVScanLogin', () => import('./pages/scan/QVScanLogin'))

/** Closes the log-in pages with everything above them, if any are open. */
export function closeLogin(): void {
  if (QVNavigator.stack.some(({ options }) => options.pageId === loginPageId))
    QVNavigator.popToPage({ pageId: loginPageId, isPrepage: true })
}
