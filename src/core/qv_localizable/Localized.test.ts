import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { expect, test, vi } from 'vitest'
import { Localized, languageFor } from './Localized'

test.each([
  ['zh-Hant-TW', 'zh'],
  ['in_ID', 'id'],
  ['vi', 'vi'],
  ['ja', 'en'],
])('a device in %s starts in %s', (device, language) => expect(languageFor(device)).toBe(language))

test('the last choice counts, is kept, and falls back to English', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  await Promise.all([Localized.changeLocale('vi'), Localized.changeLocale('zh')])
  expect([Localized.language, Localized.symbol, Localized.nativeLocalString]).toEqual(['zh', 1, 'zh-Hans'])
  expect(defaultQVCacheManager.getData('userLanguage')).toBe('zh')
  await Localized.init()
  expect(Localized.text('qv_common.cancel')).toBe('取消')
  Localized.texts = {}
  await vi.waitFor(() => expect(Localized.text('qv_common.cancel')).toBe('Cancel'))
  expect(Localized.text('qv_common')).toBe('** EN qv_common not found EN')
})
