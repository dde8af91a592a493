import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVNoticeItem } from '../../model/QVNoticeItem'

const open = (module: string, page: string, params?: Record<string, unknown>) =>
  void QVModuleService.pushPage(module, page, params)

const openOrder = (orderId: string) => {
  if (/^\d+$/.test(orderId)) open('qv_otc', 'OTCOrderDetail', { orderId })
}

/** Where notices of some types lead, with what they are about. */
const about = new Map<number, (value: string) => void>([
  [100301, (currencyName) => open('qv_finance', 'topUpPage', { currencyName })],
  [100302, (coinName) => open('qv_finance', 'withdrawalAddress', { coinName })],
  [101301, openOrder],
  [101303, openOrder],
])

/** Opens what a notice is about; nothing for one that tells everything itself. */
export function moreOf({ type, appParam }: QVNoticeItem): (() => void) | undefined {
  if (type === 1006 || type === 100601) return () => open('qv_usercenter', 'QVUserCertification')
  const openPage = about.get(type)
  if (!openPage) return undefined
  return () => {
    const [, value] = appParam.split('=')
    if (value !== undefined) openPage(value)
  }
}
