import { checkUpdate } from './checkUpdate'
import { fetchNotice } from './fetchNotice'

/** What a user sees once after each start: a newer version or an activity. */
export const QVLaunchManager = {
  async startLuanchAppWithOption(): Promise<void> {
    if (!(await checkUpdate())) await fetchNotice()
  },
}
