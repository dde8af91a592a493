import { autorun, reaction } from 'mobx'
import { channel } from 'platform/channels'
import { device } from 'platform/device'
import { watchLifecycle } from 'platform/lifecycle'
import { requestPermissions } from 'platform/permissions'
import { settings } from 'platform/settings'
import { every } from 'platform/timer'
import { AppsflyerSdk } from 'qv_appsflyer/AppsflyerSdk'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { InitConfigInterface } from 'qv_common/network/InitConfigInterface'
import { AppLifecycleStateEvent, CacheTimeEvent, commonEventBus } from 'qv_common/utils/EventBus'
import { openText } from 'qv_common/utils/openText'
import { Localized } from 'qv_localizable/Localized'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { ChatMethodChannelUtils } from 'qv_parley/calls/ChatMethodChannelUtils'
import type { QVParley } from 'qv_parley/QVParley'
import { QvStatistics } from 'qv_statistics/QvStatistics'
import { ThemeManager } from 'qv_theme/ThemeManager'
import { dnsInit } from './hostConfig'
import { followSession } from './session'
import { followSockets } from './sockets'
import { startStep } from './startStep'
import { unlocked } from './startUp'
import { whileForeground } from './whileForeground'

const host = channel('com.qv.global/perferences')

/** Starts what tells the company where its users come from and which pages they see. */
function countInstalls(): void {
  const onIOS = { timeToWaitForATTUserAuthorization: 10, afAppId: settings.storeId }
  new AppsflyerSdk({ afDevKey: settings.attributionKey, ...(device.isIOS && onIOS) }).initSdk()
  QvStatistics.init(device.isIOS ? 'ios_global' : 'Official')
}

/** Counts this device. */
async function funSign(): Promise<void> {
  if (device.isAndroid && (await requestPermissions('phone')).phone !== 'granted') return
  const id = await QvStatistics.getDeviceInfo()
  if (id) QvStatistics.onProfileSignIn(id)
}

/** Opens the link or scanned text with which the host was asked to show the client, if there is one. */
async function doHandleJumpInfo(): Promise<void> {
  const text = await host.invoke<string>('getParamJumpInfo')
  if (!text) return
  await unlocked()
  await openText(text)
}

function onThemeStyleChange(): void {
  ChatMethodChannelUtils.setParleySDKColor()
  host.tell('changeTheme', { themeStyle: ThemeManager.style === 'dark' ? 1 : 0 })
}

/** Tells the iOS host whether its own gesture may lead back. */
function followPages(): void {
  const navigator = channel('NativeNavigator')
  reaction(
    () => QVNavigator.stack.length,
    (now, before) => navigator.tell(now > before ? 'didPush' : 'didPop', { canPop: QVNavigator.canPop }),
  )
}

/** Asks at its pace whether the lines to the exchange are still the right ones. */
function followLines(): void {
  const check = () =>
    every(defaultQVCacheManager.getForeverData('CacheTime', 180) * 1000, () => InitConfigInterface.requestDnsIp())
  let end = whileForeground(check)
  commonEventBus.on(CacheTimeEvent, () => {
    end()
    end = whileForeground(check)
  })
}

function followAppearance(): void {
  // The phone's own bars take the colour of the page.
  autorun(() => {
    const bars = document.querySelector<HTMLMetaElement>('meta[name=theme-color]')
    if (bars) bars.content = ThemeManager.colors('qv_common.dark01')
  })
  reaction(() => ThemeManager.style, onThemeStyleChange)
  reaction(
    () => Localized.language,
    () => QVModuleService.use<QVParley>('qv_parley')?.changeLaguage(),
  )
}

function followLifecycle(): void {
  watchLifecycle((state) => {
    commonEventBus.fire(new AppLifecycleStateEvent(state))
    if (state === 'resumed') void doHandleJumpInfo()
  })
}

const duties: Record<string, () => unknown> = {
  // Those of all features are one file. A tap that waits for it may open a page over another tab.
  'The ways to the pages': () => import('qv_usercenter/openPages'),
  'Counting installs': countInstalls,
  'The chat engine': () => ChatMethodChannelUtils.initParley(Localized.symbol),
  'Following the appearance': followAppearance,
  'Counting devices': funSign,
  'Following the session': followSession,
  'The way to the exchange': dnsInit,
  'The configuration': InitConfigInterface.untilConfigured,
  'The sockets': followSockets,
  'Checking the lines': followLines,
  'Following the lifecycle': followLifecycle,
  'The link that opened the client': doHandleJumpInfo,
  'The pages': () => void (device.isIOS && followPages()),
}

/** Begins what the client does all the time, whatever page is seen. None of it waits for another. */
export function startMainDuties(): void {
  for (const [name, duty] of Object.entries(duties)) void startStep(name, duty)
}
