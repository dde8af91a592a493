import { stillHere } from 'qv_common/navigator/QVNavigator'
import { checkUpdate } from './checkUpdate'
import { fetchNotice } from './fetchNotice'

/** What a user sees once after each start: a newer version or an activity. */
export const QVLaunchManager = {
  /** Tells whether the client may be used: not without an update that is forced. */
  async startLuanchAppWithOption(): Promise<boolean> {
    const isHere = stillHere()
    const update = await checkUpdate()
    if (!update) void fetchNotice(isHere)
    return update?.force !== '1'
  },
}
