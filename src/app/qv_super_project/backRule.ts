import { channel } from 'platform/channels'
import { device } from 'platform/device'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { QVCommon } from 'qv_common/QVCommon'

/**
 * On the first page, Android's back sends the client to the background; only where native screens lie below does it go
 * ahead. A spare history entry keeps the web view from leaving the client before that is known.
 */
export function followAndroidBack(): void {
  if (!device.isAndroid) return
  const guard = () => history.pushState('home', '')
  if (history.state !== 'home') guard()
  addEventListener('popstate', async () => {
    if (QVNavigator.canPop || history.state === 'home') return
    const below = await channel('com.qv.global/perferences').invoke<number>('getStackSize')
    if (below) return history.back()
    guard()
    await QVCommon.backToDesktop()
  })
}
