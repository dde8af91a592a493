import { done } from 'platform/read'
import { currentUserId, noOtherUser } from '../model/currentUser'
import type { QVUserInfo } from '../model/QVUserInfo'
import { QVUserInfoManager } from '../model/QVUserInfoManager'
import { CommonToast } from '../widgets/CommonToast'
import { General, type QVHost, QVNetworkError } from './General'
import { sayUnknown } from './moveMoney'
import { withLoading } from './withLoading'

const session = () => QVUserInfoManager.sharedInstance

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

interface Options {
  saysDone?: boolean
  /** Who came to make the change goes on at once, with what else the record then says. */
  needsRecord?: boolean
  /** Said when no answer has come to what the record can't show, such as another password. */
  lost?: string
  /** A first password or key. The record shows only that there is one. */
  first?: {
    secret: string
    /** All that the form has sent and that may have been set. */
    sent: Set<string>
    /** Said when another one may hold. */
    hint: string
  }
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
  { saysDone = true, needsRecord, lost, first }: Options = {},
): Promise<boolean> {
  const [userId, mayHear] = [currentUserId(), noOtherUser()]
  const ask = async () => {
    const answer = await General.doRequest(host, method, params, done).catch((error: QVNetworkError) => error)
    const say = () => {
      if (answer.message && mayHear()) CommonToast.show(answer.message)
    }
    if (!(answer instanceof QVNetworkError)) {
      await noteUser(change, userId)
      // More may have changed with it.
      const renewed = session().requestUserInfo()
      if (saysDone) say()
      if (needsRecord) await renewed
      return true
    }
    if (answer.mayBeDone) first?.sent.add(first.secret)
    const isMade = await hasBecome(change, userId)
    if (isMade && first) {
      const isThisOne = first.sent.size === 1 && first.sent.has(first.secret)
      if (!isThisOne) CommonToast.show(first.hint, { duration: 4000 })
    } else if (lost && answer.mayBeDone) {
      if (mayHear()) sayUnknown(undefined, lost)
    } else if (!isMade || !answer.isUnanswered) say()
    return isMade
  }
  return withLoading(true, ask, { isForOnce: true })
}
