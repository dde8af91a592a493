import type { QvLogin } from 'qv_login/QvLogin'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { QVUserInfoManager } from '../model/QVUserInfoManager'

export const openLogin = () => QVModuleService.pages<QvLogin>('qv_login')?.LoginPage()

/** Without a session the log-in page comes instead. */
export const signedIn =
  <P extends unknown[], T>(open: (...params: P) => T | Promise<T>) =>
  async (...params: P): Promise<T | undefined> => {
    if (QVUserInfoManager.sharedInstance.isLogin) return open(...params)
    await openLogin()
  }
