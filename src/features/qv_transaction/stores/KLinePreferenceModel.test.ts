import { preferences } from 'platform/preferences'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { expect, test } from 'vitest'
import { changeKLinePreferences, klinePreferences, storedPreferences } from './KLinePreferenceModel'

const key = 'KLinePreferenceKey'
const stored = () => preferences.read(`qv_super_simplecache${key}`).replace(/^#\d+#/, '')

test('a change is kept, and written as it always was', () => {
  changeKLinePreferences({ heightScale: 1 })
  expect(stored()).toMatch(
    /^{"summaryPosition":"0","showSummaryWithTap":false,"heightScale":1\.0,"klineTypeList":\[{"value":1,"type":"0"},/,
  )
  expect(stored()).toContain(
    '"3":{"indexType":"3","configValueMap":{"1":[{"className":"KLineIndexConfigIndexLineItem","name":"RSI1","isSelected":true,"value":"6","lineWidth":"0","lineColor":4293108551}',
  )
  expect(storedPreferences()).toEqual(klinePreferences().current)
})

test('what this client does not know is left out', () => {
  const line = { className: 'KLineIndexConfigIndexLineItem', name: 'K', lineWidth: '3', lineColor: 4293108551 }
  defaultQVCacheManager.saveData(key, {
    summaryPosition: '2',
    klineTypeList: [],
    assistIndexPreference: {
      1: { indexType: '9', configValueMap: { 1: [line] } },
      2: { indexType: '2', configValueMap: { 0: [], 1: [{ className: 'Other' }, line], 5: [line] } },
      7: { indexType: '1', configValueMap: { 1: [line] } },
    },
  })
  const read = storedPreferences()
  expect(read).toMatchObject({
    summaryPosition: '0',
    heightScale: 1,
    klineTypeList: [],
    masterIndexPreference: {},
    assistIndexPreference: {
      kdj: { indexType: '2', configValueMap: { 1: [{ ...line, isSelected: false, value: null, lineWidth: null }] } },
    },
  })
  expect(Object.keys(read.assistIndexPreference)).toEqual(['kdj'])
})
