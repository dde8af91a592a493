import type { QVUserInfo } from 'qv_common/model/QVUserInfo'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'

/** Notes in the signed-in user's record what the exchange has just accepted. */
export async function updateUser(change: Partial<QVUserInfo>): Promise<void> {
  const session = QVUserInfoManager.sharedInstance
  if (session.userInfo) await session.updateUserInfo({ ...session.userInfo, ...change })
}
