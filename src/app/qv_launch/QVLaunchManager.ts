import { checkUpdate } from './checkUpdate'
import { fetchNotice } from './fetchNotice'

/** What a user sees once after each start: a newer version or, past the client's lock, an activity. */
export const QVLaunchManager = {
  async startLuanchAppWithOption(unlocked: Promise<void>): Promise<void> {
    if (await checkUpdate()) return
    await unlocked
    await fetchNotice()
  },
}
