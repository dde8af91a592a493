import { isNotLoaded } from 'platform/network'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { main } from 'qv_super_project/main'
import { startUp } from 'qv_super_project/startUp'
import './style.css'

/** They stand in index.html, which is there when nothing else could be loaded. */
declare function startFailed(): void
declare function beginAnew(pause: number): Promise<void>

main().catch((error) => {
  console.error('The client did not start:', error)
  startFailed()
  if (isNotLoaded(error)) void beginAnew(1500)
})

/** What tests reach in the running client, by names that no build shortens. Only a browser that is steered has it. */
const door = {
  session: QVUserInfoManager.sharedInstance,
  startUp,
  modules: QVModuleService,
  financeHome: async () => (await import('qv_finance/stores/tabs')).financeHome,
  tradingTab: async () => (await import('qv_transaction/model/constant')).tradingTab,
}
declare global {
  var qvDoor: typeof door | undefined
}
if (navigator.webdriver) globalThis.qvDoor = door
