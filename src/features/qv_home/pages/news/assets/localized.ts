import { textsOf } from 'qv_localizable/Localized'
import en from './locale/i18n_en.json'
import id from './locale/i18n_id.json'
import vi from './locale/i18n_vi.json'
import zh from './locale/i18n_zh.json'

/** The news have texts of their own, since those of the home page come with the start. */
export const localized = textsOf('qv_news', { zh, en, id, vi })
