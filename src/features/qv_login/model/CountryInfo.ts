import { record, textOrEmpty } from 'platform/read'

/** A country or region. */
export const CountryInfo = record({
  id: textOrEmpty,
  /** In Chinese. */
  name: textOrEmpty,
  /** In the country's own language. */
  localName: textOrEmpty,
  englishName: textOrEmpty,
  /** "+86" */
  code: textOrEmpty,
  /** Where the picture of the flag is. */
  icon: textOrEmpty,
  /** "CN" */
  universalCode: textOrEmpty,
  /** Of the Chinese name, once a country is chosen. */
  sortLetters: textOrEmpty,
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

/** By calling code or by any of the names. Blanks don't count: many write "Vietnam". */
export function searchCountries(countries: readonly CountryInfo[], typed: string): CountryInfo[] {
  const plain = (text: string) => text.toLowerCase().replace(/\s/g, '')
  const wanted = plain(typed)
  return countries.filter(({ code, name, localName, englishName }) =>
    [code, name, localName, englishName].some((text) => plain(text).includes(wanted)),
  )
}

let pinyin: typeof import('pinyin-pro').pinyin | undefined

/** Fetches the dictionary of Chinese sounds. */
export async function loadLetters(): Promise<void> {
  try {
    ;({ pinyin } = await import('pinyin-pro'))
  } catch (error) {
    console.warn(`Countries have no letters. ${error}`)
  }
}

/** A Chinese name in letters: its syllables, or only the first letter of each. Nothing until the dictionary is there. */
export const sortLettersOf = (name: string, pattern: 'pinyin' | 'first'): string =>
  pinyin?.(name, { pattern, toneType: 'none', nonZh: 'removed', type: 'array' }).join('') ?? ''
