import { reaction } from 'mobx'
import { record, textOrEmpty } from 'platform/read'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { General } from 'qv_common/network/General'
import { fromLinks, type Given, QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { chooseCountry, closeLogin, pushLoginPage, pushScanLogin, pushSignupPage } from './openPages'

const ScanLogin = record({ qrcode: textOrEmpty })

/** Signing in and up. */
export class QvLogin extends QVFeatureModule {
  readonly moduleName = 'qv_login'

  override readonly pages = {
    LoginPage: fromLinks(() => pushLoginPage()),

    /** Without a log-in page under it, as the home tab's reminder opens it. */
    QVSignupPage: () => pushSignupPage({ fromRegisterReminder: true }),

    CountryChoice: chooseCountry,

    /** Lets another client in whose code was scanned. */
    QVScanLogin: (params: Given<typeof ScanLogin> = {}) => pushScanLogin({ qrCode: ScanLogin(params).qrcode }),
  }

  override async setup(): Promise<void> {
    await super.setup()
    General.addProxy(onSessionEnd)
    // Another window may have been quicker. A session that is only confirmed is no new one.
    const manager = QVUserInfoManager.sharedInstance
    reaction(
      () => manager.session,
      () => manager.isLogin && closeLogin(),
    )
  }
}

/** The exchange has ended the session. Further refusals of the same session find nobody signed in. */
function onSessionEnd(): void {
  const session = QVUserInfoManager.sharedInstance
  if (!session.isLogin) return
  void session.logout()
  QVNavigator.popToRoot()
  void pushLoginPage()
}
