import { when } from 'mobx'
import { channel } from 'platform/channels'
import { currentUserId } from 'qv_common/model/currentUser'
import { QVNavigator, stillHere } from 'qv_common/navigator/QVNavigator'
import { noteUser } from 'qv_common/network/changeUser'
import { General } from 'qv_common/network/General'
import { withErrors } from 'qv_common/network/withLoading'
import { UserInfoBinding } from '../calls/UserInfoBinding'
import { isVerified, KYCAuthResult } from '../model/KYCAuthResult'
import { openKYCManualReviewPage, openKYCStatusPage } from '../openPages'

const host = channel('com.qv.plugin/qv_usercenter')
const tellObservers = () => UserInfoBinding.instance.handleUserAuthRefresh()

interface Options {
  /** Nothing but the first page lies under what opens. */
  isBackToRoot?: boolean
  /** Who is under review may trade meanwhile, and is told so. */
  isPreReviewPassed?: boolean
}

/** Closes all pages between the first one and the one on top, once that covers them or has been left. */
async function forgetPagesBelow(): Promise<void> {
  const below = QVNavigator.free.slice(1, -1)
  const next = below.at(-1)
  if (next) await when(() => QVNavigator.isCovered(next) || next.leaving || QVNavigator.free.at(-1) === next)
  for (const page of below) QVNavigator.close(page)
}

/** Asks how far the user's verification is and opens the page for it: what became of it, or the form. */
export async function openVerification({ isBackToRoot, isPreReviewPassed = false }: Options = {}): Promise<unknown> {
  host.handle('checkAuthStatus', tellObservers)
  tellObservers()
  const [isHere, userId] = [stillHere(), currentUserId()]
  const record = await General.ask('vip', 'getIdentityAuthStatus', {}, KYCAuthResult, withErrors)
  if (record) void noteUser({ identityAuthStatus: String(record.status) }, userId)
  // Who has left meanwhile wants something else, and nobody sees the identity of another user.
  if (!record || !isHere() || currentUserId() !== userId) return
  const isKnown = isVerified(record.status) || record.status === 1 || record.status === 3
  const closed = isKnown ? openKYCStatusPage({ record, isPreReviewPassed }) : openKYCManualReviewPage({ record })
  if (isBackToRoot) await forgetPagesBelow()
  return closed
}
