import { homeEntry } from 'platform/BackHistory'
import { channel } from 'platform/channels'
import { device } from 'platform/device'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { QVCommon } from 'qv_common/QVCommon'

/** Whether native screens lie below this one. */
const hasScreensBelow = async () =>
  device.isAndroid && !!(await channel('com.qv.global/perferences').invoke<number>('getStackSize'))

/**
 * The phone's back never ends the client from its first page. On Android it goes ahead where native screens lie below,
 * and otherwise sends the client to the background. A spare history entry keeps the web view from leaving meanwhile; it
 * has to lie under those of the pages, so this comes before any of them.
 */
export function followBack(): void {
  const guard = () => history.pushState(homeEntry, '')
  if (history.state !== homeEntry) guard()
  addEventListener('popstate', async () => {
    if (QVNavigator.canPop || QVNavigator.isGoingBack || history.state === homeEntry) return
    const [first] = QVNavigator.stack
    const stays = first?.options.staysOnBack || first?.stays?.()
    guard()
    // A window of the host, such as a chat, lay in front.
    if (await channel('NativeNavigator').invoke<boolean>('closeWindow')) return
    if (stays || !device.isAndroid) return
    if (await hasScreensBelow()) channel('com.qv.global/perferences').tell('closeFeatureActivity')
    else await QVCommon.backToDesktop()
  })
}
