import type { QVUserInfo } from 'qv_common/model/QVUserInfo'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'

const session = () => QVUserInfoManager.sharedInstance

/** Whose record the answer to a call belongs to that is sent now. */
export const currentUserId = (): string | undefined => session().userId

/**
 * Notes in a user's record what the exchange has just accepted. Who has been signed in since the call was sent gets
 * nothing of it.
 */
export async function updateUser(change: Partial<QVUserInfo>, userId = currentUserId()): Promise<void> {
  const { userInfo } = session()
  if (userInfo && userInfo.userId === userId) await session().updateUserInfo({ ...userInfo, ...change })
}
