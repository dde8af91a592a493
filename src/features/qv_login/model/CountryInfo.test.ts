import { expect, test } from 'vitest'
import { CountryInfo, loadLetters, searchCountries, sortLettersOf, withMainFirst } from './CountryInfo'

const countries = (...names: string[]) => names.map((englishName) => CountryInfo({ englishName }))
const names = (list: readonly CountryInfo[]) => list.map(({ englishName }) => englishName)

test('the main countries lead a long list, each at its own place', () => {
  const others = ['Japan', 'Malaysia', 'Taiwan', 'Macau', 'Hong Kong', 'Singapore', 'Indonesia']
  expect(names(withMainFirst(countries(...others)))).toEqual(others)
  expect(names(withMainFirst(countries('France', ...others, 'China', 'Viet Nam')))).toEqual([
    ...['China', 'Indonesia', 'Viet Nam', 'Hong Kong', 'Macau', 'Taiwan', 'Singapore', 'Malaysia', 'France', 'Japan'],
  ])
  // Without China, Indonesia still goes to the second place.
  expect(names(withMainFirst(countries('France', ...others))).slice(0, 2)).toEqual(['France', 'Indonesia'])
})

test('a country is found by its code and by any of its names', () => {
  const vietnam = CountryInfo({ name: '越南', localName: 'Việt Nam', englishName: 'Viet Nam', code: '+84' })
  const all = [vietnam, CountryInfo({ name: '中国', englishName: 'China', code: '+86' })]
  for (const typed of ['+84', ' VIET ', 'vietnam', 'Việt', '越']) expect(searchCountries(all, typed)).toEqual([vietnam])
  expect(searchCountries(all, '')).toEqual(all)
})

test('a Chinese name is sorted by its letters', async () => {
  expect(sortLettersOf('中国', 'first')).toBe('')
  await loadLetters()
  expect(sortLettersOf('中国（香港）', 'first')).toBe('zgxg')
  expect(sortLettersOf('越南', 'pinyin')).toBe('yuenan')
})
