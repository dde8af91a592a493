import { or, record, text } from 'platform/read'

const given = or(text, '')

/** A country or region. */
export const CountryInfo = record({
  id: given,
  /** In Chinese. */
  name: given,
  /** In the country's own language. */
  localName: given,
  englishName: given,
  /** "+86" */
  code: given,
  /** Where the picture of the flag is. */
  icon: given,
  /** "CN" */
  universalCode: given,
  /** Of the Chinese name, once a country is chosen. */
  sortLetters: given,
})
export type CountryInfo = ReturnType<typeof CountryInfo>

const mainCountries = ['China', 'Indonesia', 'Viet Nam', 'Hong Kong', 'Macau', 'Taiwan', 'Singapore', 'Malaysia']

/** The main countries come to the front of a long list; a short one stays as the exchange sent it. */
export function withMainFirst(hot: readonly CountryInfo[]): CountryInfo[] {
  if (hot.length < mainCountries.length) return [...hot]
  return mainCountries.reduce((countries, main, place) => {
    const isMoved = (country: CountryInfo, at: number) => at > place && main.includes(country.englishName)
    const others = countries.filter((country, at) => !isMoved(country, at))
    return [...others.slice(0, place), ...countries.filter(isMoved), ...others.slice(place)]
  }, hot as CountryInfo[])
}

/** By calling code or by any of the names. */
export function searchCountries(countries: readonly CountryInfo[], typed: string): CountryInfo[] {
  const wanted = typed.trim().toLowerCase()
  return countries.filter(({ code, name, localName, englishName }) =>
    [code, name, localName.toLowerCase(), englishName.toLowerCase()].some((text) => text.includes(wanted)),
  )
}

/** A Chinese name in letters: its syllables, or only the first letter of each. Nothing where they can't be had. */
export async function sortLettersOf(name: string, pattern: 'pinyin' | 'first'): Promise<string> {
  try {
    const { pinyin } = await import('pinyin-pro')
    return pinyin(name, { pattern, toneType: 'none', nonZh: 'removed', type: 'array' }).join('')
  } catch (error) {
    console.warn(`${name} has no letters. ${error}`)
    return ''
  }
}
