import { answerTexts, holdCalls } from 'platform/channels'
import { prepareDatabase } from 'platform/database'
import { allowOrientation, device } from 'platform/device'
import { loadSettings } from 'platform/settings'
import { wait } from 'platform/timer'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { QVDatabase } from 'qv_database/QVDatabase'
import { Localized } from 'qv_localizable/Localized'
import { ThemeManager } from 'qv_theme/ThemeManager'
import { createRoot } from 'react-dom/client'
import { followBack } from './backRule'
import { followLock, isLockItself } from './home/AppLock'
import { prepareHomePage, untilSeen } from './home/HomeTabbarScaffold'
import { MainApp, run } from './MainApp'
import { onLostScript } from './onLostScript'
import { startStep } from './startStep'
import { startUp } from './startUp'

/**
 * index.html shows the home screen long before this script is there on a slow line, and keeps which of its buttons was
 * tapped last.
 */
async function doFirstTap(): Promise<void> {
  const root: HTMLElement & { tapped?: { x: number; y: number; text: string } } = document.documentElement
  for (let tries = 0; root.tapped && tries < 50; tries++) {
    const { x, y, text } = root.tapped
    const button = document.elementFromPoint(x, y)?.closest('button')
    if (button?.textContent === text) return button.click()
    await wait(50)
  }
}

/** At a first visit the fonts come after all else. Later ones find them in the browser's store. */
async function loadFonts(): Promise<void> {
  const { documentElement: root, body, fonts } = document
  if (!root.dataset.fonts) return
  await Promise.all([400, 500, 700].map((weight) => fonts.load(`${weight} 1em Lato`, body.textContent)))
  delete root.dataset.fonts
  defaultQVCacheManager.saveForeverData('hasFonts', true)
}

/**
 * Shows the first screen as soon as it can be read; the rest of the start follows behind it. Only without any texts is
 * there nothing to show.
 */
export async function main(): Promise<void> {
  // The slowest parts load while the first screen is made. Who left without a session needs no database for it.
  const features = import('./setupModules')
  const session = QVUserInfoManager.sharedInstance
  const { wasLogin } = session
  if (wasLogin) prepareDatabase()
  const answerHost = holdCalls()
  const keys = startStep('The settings', loadSettings)
  await startStep('The appearance', () => ThemeManager.init())
  Localized.init()
  const { modules, ended } = (await features).setupModules()
  void ended.then(answerHost)
  const isHome = startUp.route === '/' && !startUp.opening
  if (isHome && !wasLogin) await startStep('The home tab', prepareHomePage)
  run(device.startRoute)
  followBack()
  addEventListener('vite:preloadError', ({ payload }) => void onLostScript(payload))
  createRoot(document.getElementById('root') as HTMLElement).render(<MainApp />)
  const firstTap = isHome && doFirstTap()

  if (device.isIOS)
    answerTexts('reload', (route) => {
      run(route)
      return ''
    })
  void allowOrientation('portrait')

  if (wasLogin) {
    await startStep('The database', () => QVDatabase.sharedInstance.open())
    await keys
  }
  await startStep('The session', () => session.initLocalData())
  if (!isLockItself(device.startRoute)) await startStep('The lock', followLock)
  await firstTap
  startUp.sessionKnown = true
  await untilSeen()
  await keys
  await startStep('What runs behind the pages', async () => {
    const { startMainDuties } = await import('./MainState')
    // Another tab may have been tapped meanwhile.
    await untilSeen()
    startMainDuties()
  })
  for (const module of modules) {
    // Between two of them a finger is answered.
    await wait(0)
    void startStep(module.moduleName, () => module.setupProvider())
  }
  await untilSeen()
  await loadFonts().catch((error) => console.warn(`The fonts come at the next visit. ${error}`))
}
