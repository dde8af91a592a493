import { startUp } from 'qv_super_project/startUp'
import { checkUpdate } from './checkUpdate'
import { fetchNotice } from './fetchNotice'

/** What a user sees once after each start: a newer version or an activity. */
export const QVLaunchManager = {
  async startLuanchAppWithOption(): Promise<void> {
    const update = await checkUpdate()
    startUp.isUsable = update?.force !== '1'
    if (!update) await fetchNotice()
  },
}
