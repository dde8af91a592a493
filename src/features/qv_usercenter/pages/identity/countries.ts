import { record, textOrEmpty } from 'platform/read'
import { Localized } from 'qv_localizable/Localized'
import type { QvLogin } from 'qv_login/QvLogin'
import { QVModuleService } from 'qv_module_service/QVModuleService'

/** A country as the picker gives it. */
const CountryInfo = record({ name: textOrEmpty, englishName: textOrEmpty, code: textOrEmpty })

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
  const { name, englishName, code } = CountryInfo(
    (await QVModuleService.pages<QvLogin>('qv_login')?.CountryChoice()) ?? {},
  )
  return { country: Localized.language === 'zh' ? name : englishName, countryCode: code }
}
