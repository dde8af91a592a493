import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { expect, test, vi } from 'vitest'
import { Localized, languageFor, textsOf } from './Localized'

test.each([
  ['zh-Hant-TW', 'zh'],
  ['in_ID', 'id'],
  ['vi', 'vi'],
  ['ja', 'en'],
])('a device in %s starts in %s', (device, language) => expect(languageFor(device)).toBe(language))

test('texts follow the choice, which is kept, and fall back to English', () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const files = {
    zh: { hello: 'N，您好' },
    en: { hello: 'Hello N', more: 'More' },
    id: { hello: '' },
    vi: { hello: '' },
  }
  const localized = textsOf('shop', files)
  Localized.changeLocale('vi')
  Localized.changeLocale('zh')
  Localized.init()
  expect([Localized.language, Localized.symbol, Localized.nativeLocalString]).toEqual(['zh', 1, 'zh-Hans'])
  expect(defaultQVCacheManager.getData('userLanguage')).toBe('zh')
  expect(localized('hello', { N: '王$&' })).toBe('王$&，您好')
  expect(Localized.text('shop.more')).toBe('More')
  expect(Localized.text('shop')).toBe('** EN shop not found EN')
})
