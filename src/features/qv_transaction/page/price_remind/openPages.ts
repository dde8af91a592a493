import { definePage } from 'qv_common/navigator/definePage'

export const openPriceRemindPage = definePage('PriceRemindPage', () => import('./PriceRemindPage'))
export const openRemindRecordPage = definePage('RemindRecordPage', () => import('./RemindRecordPage'))
