import type { PageState } from 'platform/PageState'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'

/**
 * For the pages that a chat opens in a window of their own. Another window may change the account: what stands here
 * belongs to the one that was left, and would be paid by the new one.
 */
export function closeWithAccount(page: PageState): void {
  const session = QVUserInfoManager.sharedInstance
  let { userId } = session.user
  const close = () => {
    if (page.mounted) QVNavigator.pop()
  }
  page.own(
    session.addObserver({
      didLogout: close,
      didLoginSuccess: (user) => {
        // Who had to sign in here first goes on with the page.
        userId ??= user.userId
        if (user.userId !== userId) close()
      },
    }),
  )
}
