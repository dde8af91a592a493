import { QVModuleService } from 'qv_module_service/QVModuleService'
import { QVUserInfoManager } from '../model/QVUserInfoManager'

/** Without a session the log-in page comes instead. */
export const signedIn =
  <P extends unknown[]>(open: (...params: P) => unknown) =>
  async (...params: P): Promise<unknown> =>
    QVUserInfoManager.sharedInstance.isLogin ? open(...params) : QVModuleService.pushPage('qv_login', 'LoginPage')
