import { when } from 'mobx'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { General } from 'qv_common/network/General'
import { isVerified, KYCAuthResult } from '../model/KYCAuthResult'
import { openKYCManualReviewPage, openKYCStatusPage } from '../page/openPages'

interface Options {
  /** Nothing but the first page lies under what opens. */
  isBackToRoot?: boolean
  /** Who is under review may trade meanwhile, and is told so. */
  isPreReviewPassed?: boolean
}

/** Closes all pages between the first one and the one on top, once that covers them. */
async function forgetPagesBelow(): Promise<void> {
  const below = QVNavigator.stack.slice(1, -1)
  const lowest = below.at(-1)
  if (lowest) await when(() => QVNavigator.isCovered(lowest) || lowest.leaving)
  for (const page of below) QVNavigator.close(page)
}

/** Asks how far the user's verification is and opens the page for it: what became of it, or the form. */
export async function openVerification({ isBackToRoot, isPreReviewPassed = false }: Options = {}): Promise<unknown> {
  const shown = { showLoading: true, showErrorToast: true }
  const from = QVNavigator.stack.at(-1)
  const record = await General.ask('vip', 'getIdentityAuthStatus', {}, KYCAuthResult, shown)
  // Who has left meanwhile wants something else.
  if (!record || QVNavigator.stack.at(-1) !== from) return
  const isKnown = isVerified(record.status) || record.status === 1 || record.status === 3
  const closed = isKnown ? openKYCStatusPage({ record, isPreReviewPassed }) : openKYCManualReviewPage({ record })
  if (isBackToRoot) {
    await when(() => QVNavigator.stack.at(-1) !== from)
    await forgetPagesBelow()
  }
  return closed
}
