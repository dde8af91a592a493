import { textsOf } from 'qv_localizable/Localized'
import type texts from '../assets/locale/i18n_zh.json'

export const localized = textsOf<typeof texts>('qv_usercenter')
