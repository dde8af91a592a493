import type { Language } from 'qv_localizable/Localized'
import { localized } from '../assets/localized'

const names = {
  zh: 'language_zh_cn',
  en: 'language_en',
  vi: 'language_vi',
  id: 'language_id',
} as const satisfies Record<Language, string>

/** In the order in which they are offered. */
export const languages = Object.keys(names) as Language[]

/** What a language calls itself. */
export const languageText = (language: Language): string => localized(names[language])
