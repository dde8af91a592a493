import { QVNavigator } from 'qv_common/navigator/QVNavigator'

/** The lowest of the log-in pages bears it, whichever that is. */
export const loginPageId = 'qv_login_page'

/** Closes the log-in pages with everything above them, if any are open. */
export function closeLogin(): void {
  if (QVNavigator.stack.some(({ options }) => options.pageId === loginPageId))
    QVNavigator.popToPage({ pageId: loginPageId, isPrepage: true })
}
