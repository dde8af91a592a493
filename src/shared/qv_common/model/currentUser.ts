import { QVUserInfoManager } from './QVUserInfoManager'

/** Whose record the answer to a call belongs to that is sent now. */
export const currentUserId = (): string | undefined => QVUserInfoManager.sharedInstance.userId

/**
 * Called at a tap, it gives what tells later whether the same user is still there. What becomes of an act is told to whoever
 * has begun it, and to nobody who has signed in since.
 */
export function sameUser(): () => boolean {
  const userId = currentUserId()
  return () => currentUserId() === userId
}
