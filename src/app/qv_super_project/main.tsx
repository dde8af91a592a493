import { answerTexts } from 'platform/channels'
import { prepareDatabase } from 'platform/database'
import { allowOrientation, device } from 'platform/device'
import { loadSettings } from 'platform/settings'
import { wait } from 'platform/timer'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { QVDatabase } from 'qv_database/QVDatabase'
import { Localized } from 'qv_localizable/Localized'
import { ThemeManager } from 'qv_theme/ThemeManager'
import { createRoot } from 'react-dom/client'
import { followBack } from './backRule'
import { followLock, isLockItself } from './home/AppLock'
import { prepareHomePage } from './home/HomeTabbarScaffold'
import { MainApp, run } from './MainApp'
import { startStep } from './startStep'
import { startUp } from './startUp'

/**
 * Shows the first screen as soon as it can be read; the rest of the start follows behind it. Only without any texts is
 * there nothing to show.
 */
export async function main(): Promise<void> {
  // The slowest parts load while the first screen is made.
  const features = import('./setupModules')
  prepareDatabase()
  const keys = startStep('The settings', loadSettings)
  await startStep('The appearance', () => ThemeManager.init())
  Localized.init()
  const modules = (await features).setupModules()
  const isHome = startUp.route === '/' && !startUp.opening
  if (isHome && !QVUserInfoManager.sharedInstance.wasLogin) await startStep('The home tab', prepareHomePage)
  run(device.startRoute)
  followBack()
  // Or a tap that needs a script would do nothing when that does not come.
  addEventListener('vite:preloadError', () => CommonToast.show(commonLocalized('network_connect_fail')))
  createRoot(document.getElementById('root') as HTMLElement).render(<MainApp />)

  if (device.isIOS)
    answerTexts('reload', (route) => {
      run(route)
      return ''
    })
  void allowOrientation('portrait')

  await startStep('The database', () => QVDatabase.sharedInstance.open())
  await keys
  await startStep('The session', () => QVUserInfoManager.sharedInstance.initLocalData())
  if (!isLockItself(device.startRoute)) await startStep('The lock', followLock)
  startUp.sessionKnown = true
  await startStep('What runs behind the pages', async () => (await import('./MainState')).startMainDuties())
  for (const module of modules) {
    // Between two of them a finger is answered.
    await wait(0)
    void startStep(module.moduleName, () => module.setupProvider())
  }
}
