import { checkUpdate } from './checkUpdate'
import { fetchNotice } from './fetchNotice'

/** What a user sees once after each start: a newer version or an activity. */
export const QVLaunchManager = {
  /**
   * Tells whether the client may be used: not without an update that is forced. `isHere` tells whether the user is still
   * where the client has begun.
   */
  async startLuanchAppWithOption(isHere: () => boolean): Promise<boolean> {
    const update = await checkUpdate()
    if (!update) void fetchNotice(isHere)
    return update?.force !== '1'
  },
}
