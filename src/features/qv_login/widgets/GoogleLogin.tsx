import { PageState, page } from 'platform/PageState'
import { InitConfigInterface } from 'qv_common/network/InitConfigInterface'
import { continueWithGoogle, hidesGoogleLogin } from '../actions/googleLogin'
import { images } from '../assets/images'
import { localized } from '../assets/localized'
import { Enter } from './Enter'
import type { LoginAccount } from './LoginAccount'

const Google = images['icon_google.png']

class GoogleLoginState extends PageState {
  hideGoogleLogin = hidesGoogleLogin()

  override initState(): void {
    // At the client's very first start the exchange's switches may still be on their way.
    if (!this.hideGoogleLogin) return
    void InitConfigInterface.requestSysConfig().then(() => {
      this.hideGoogleLogin = hidesGoogleLogin()
    })
  }
}

/** The other way in, under a form, where the exchange offers it. */
export const GoogleLogin = page(
  (_: { account: LoginAccount }) => new GoogleLoginState(),
  (page, { account }) =>
    !page.hideGoogleLogin && (
      <Enter place={3} className="pt-20">
        <p className="mb-20 flex items-center gap-16 text-14 text-gray02 before:h-1 before:flex-1 before:bg-dark04 after:h-1 after:flex-1 after:bg-dark04">
          {localized('or')}
        </p>
        <button
          type="button"
          className="flex h-48 w-full items-center justify-center gap-10 rounded-4 border border-dark05 font-medium text-16 text-white01 pressed:opacity-70"
          onClick={() => continueWithGoogle(page, account)}
        >
          <Google className="size-20" />
          {localized('continue_google')}
        </button>
      </Enter>
    ),
)
