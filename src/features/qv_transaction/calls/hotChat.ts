import { QVModuleService } from 'qv_module_service/QVModuleService'

/** The chat room about a coin; "-1" for none. */
export async function requestHotChatId(currency: string): Promise<string> {
  try {
    return (await QVModuleService.invoke('qv_parley', 'getCurrencyHotChatId', currency)) || '-1'
  } catch (error) {
    console.warn(`The chat room of ${currency} is not known. ${error}`)
    return '-1'
  }
}
