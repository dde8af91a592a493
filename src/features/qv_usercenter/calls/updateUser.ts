import type { QVUserInfo } from 'qv_common/model/QVUserInfo'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'

const session = () => QVUserInfoManager.sharedInstance

/** Whose record the answer to a call belongs to that is sent now. */
export const currentUserId = (): string | undefined => session().userId

/** Notes in a user's record what the exchange says of them. Who has been signed in since it was asked gets nothing of it. */
export async function noteUser(change: Partial<QVUserInfo>, userId = currentUserId()): Promise<void> {
  const { userInfo } = session()
  if (userInfo && userInfo.userId === userId) await session().updateUserInfo({ ...userInfo, ...change })
}

/** The same for a change that the exchange has just accepted. More may have changed with it, so the record is renewed. */
export async function updateUser(change: Partial<QVUserInfo>, userId?: string): Promise<void> {
  await noteUser(change, userId)
  void session().requestUserInfo()
}
