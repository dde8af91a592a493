import { preferences } from 'platform/preferences'
import { listOf, whole } from 'platform/read'
import { afterEach, expect, test, vi } from 'vitest'
import { defaultQVCacheManager as cache } from './QVCacheManager'

afterEach(() => {
  vi.useRealTimers()
  for (const key of preferences.keys()) preferences.remove(key)
})

test('an ordinary value lives 70 days, a forever value of the same key stays', () => {
  vi.useFakeTimers({ now: 1_700_000_000_000 })
  cache.saveData('userLanguage', 'en')
  cache.saveForeverData('userLanguage', { code: 'vi' })
  expect(preferences.read('qv_super_simplecacheuserLanguage')).toBe('#1706048000000#"en"')

  vi.setSystemTime(1_706_048_000_000)
  expect(cache.getData('userLanguage', 'zh')).toBe('en')
  vi.setSystemTime(1_706_048_000_001)
  expect(cache.getData('userLanguage', 'zh')).toBe('zh')
  expect(preferences.keys()).toEqual(['#forever#userLanguage'])
  expect(cache.getForeverData('userLanguage', {})).toEqual({ code: 'vi' })
})

test('stored JSON is read whether it is a text or not, and what cannot be read counts as not there', () => {
  const read = (value: unknown) => {
    cache.saveData('rows', value)
    return cache.read('rows', listOf(whole))
  }
  vi.spyOn(console, 'warn').mockReturnValue()
  expect([cache.read('other', whole), read([1]), read('[1]')]).toEqual([undefined, [1], [1]])
  expect(console.warn).not.toHaveBeenCalled()
  expect([read('[1'), read(['a'])]).toEqual([undefined, undefined])
  expect(console.warn).toHaveBeenCalledTimes(2)
})

test('clearing takes ordinary values and lists only', () => {
  preferences.write('host-device-id', '7')
  cache.saveData('banners', [1])
  cache.saveListData('searches', ['btc'])
  cache.saveListData('searches', [])
  expect(cache.getListData('searches')).toEqual(['btc'])
  cache.saveForeverData('hasFaceIDKey', true)
  cache.clearData()
  expect([cache.getData('banners', []), cache.getListData('searches')]).toEqual([[], []])
  expect(cache.getForeverData('hasFaceIDKey', false)).toBe(true)
  expect(preferences.read('host-device-id')).toBe('7')
})
