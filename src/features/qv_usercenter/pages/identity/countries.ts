import { Localized } from 'qv_localizable/Localized'
import type { QvLogin } from 'qv_login/QvLogin'
import { QVModuleService } from 'qv_module_service/QVModuleService'

export interface Country {
  country: string
  /** "+86" */
  countryCode: string
}

export const noCountry: Country = { country: '', countryCode: '' }

/** The exchange keeps the name in the language in which it was chosen; one country is so common that it is translated. */
export const countryText = ({ country, countryCode }: Country): string =>
  countryCode === '+86' ? (Localized.language === 'zh' ? '中国' : 'China') : country

/** Who turns away from the picker has chosen no country. */
export async function chooseCountry(): Promise<Country> {
  const chosen = await QVModuleService.pages<QvLogin>('qv_login')?.CountryChoice()
  if (!chosen) return noCountry
  const { name, englishName, code } = chosen
  return { country: Localized.language === 'zh' ? name : englishName, countryCode: code }
}
