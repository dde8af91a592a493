import { done } from 'platform/read'
import type { QVUserInfo } from 'qv_common/model/QVUserInfo'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { General, type QVHost, QVNetworkError } from 'qv_common/network/General'
import { withLoading } from 'qv_common/network/withLoading'
import { CommonToast } from 'qv_common/widgets/CommonToast'

const session = () => QVUserInfoManager.sharedInstance

/** Whose record the answer to a call belongs to that is sent now. */
export const currentUserId = (): string | undefined => session().userId

/** Notes in a user's record what the exchange says of them. Who has been signed in since it was asked gets nothing of it. */
export async function noteUser(change: Partial<QVUserInfo>, userId = currentUserId()): Promise<void> {
  const { userInfo } = session()
  if (userInfo && userInfo.userId === userId) await session().updateUserInfo({ ...userInfo, ...change })
}

/** Whether the user's record, asked for anew, shows a change. Some, such as another password, it can't show. */
async function hasBecome(change: Partial<QVUserInfo>, userId = currentUserId()): Promise<boolean> {
  await session().requestUserInfo()
  const record = new Map<string, unknown>(Object.entries(session().userInfo ?? {}))
  const wanted = Object.entries(change)
  const isSame = ([name, value]: [string, unknown]) => `${record.get(name)}`.toLowerCase() === `${value}`.toLowerCase()
  return wanted.length > 0 && currentUserId() === userId && wanted.every(isSame)
}

/**
 * Asks for a change of the signed-in user's account, shows what the exchange says of it, and tells whether it is made. It
 * may have been made without an answer, and then each further try is refused: the record tells.
 */
export async function changeUser(
  host: QVHost,
  method: string,
  params: Record<string, string | undefined>,
  change: Partial<QVUserInfo>,
  { saysDone = true } = {},
): Promise<boolean> {
  const userId = currentUserId()
  return withLoading(true, async () => {
    const answer = await General.doRequest(host, method, params, done).catch((error: QVNetworkError) => error)
    const say = () => {
      if (answer.message && currentUserId() === userId) CommonToast.show(answer.message)
    }
    if (!(answer instanceof QVNetworkError)) {
      await noteUser(change, userId)
      // More may have changed with it.
      void session().requestUserInfo()
      if (saysDone) say()
      return true
    }
    if (!answer.isUnanswered) say()
    const isMade = await hasBecome(change, userId)
    if (answer.isUnanswered && !isMade) say()
    return isMade
  })
}
