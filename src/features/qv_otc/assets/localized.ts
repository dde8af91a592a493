import { textsOf } from 'qv_localizable/Localized'
import en from './locale/i18n_en.json'
import id from './locale/i18n_id.json'
import vi from './locale/i18n_vi.json'
import zh from './locale/i18n_zh.json'

export const localized = textsOf('qv_otc', { zh, en, id, vi })

/** A title as it stands after "Enter": it no longer begins the line. Abbreviations keep their capitals. */
export const withinLine = (title: string): string =>
  title.replace(/^\p{Lu}(?=\p{Ll})/u, (letter) => letter.toLowerCase())
