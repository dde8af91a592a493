import { QVUserInfoManager } from './QVUserInfoManager'

/** Whose record the answer to a call belongs to that is sent now. */
export const currentUserId = (): string | undefined => QVUserInfoManager.sharedInstance.userId

/**
 * Called at a tap, it gives what tells later whether the same user is still there: what they have begun goes on for nobody
 * else.
 */
export function sameUser(): () => boolean {
  const userId = currentUserId()
  return () => currentUserId() === userId
}

/**
 * The same for what is said of it. Who has only been signed out meanwhile must hear it, too: not to know that a payment may
 * have gone out invites a second one.
 */
export function noOtherUser(): () => boolean {
  const isTheirs = sameUser()
  return () => currentUserId() === undefined || isTheirs()
}
