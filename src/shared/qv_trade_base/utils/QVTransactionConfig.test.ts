import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { QVUserInfo } from 'qv_common/model/QVUserInfo'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { Localized } from 'qv_localizable/Localized'
import { beforeEach, expect, test, vi } from 'vitest'
import { borrowFlags, QVTransactionConfig } from './QVTransactionConfig'

const root = { dataset: {} as { trend?: string } }
beforeEach(() => void vi.stubGlobal('document', { documentElement: root }))

test.each([
  [undefined, 'en', 'redUpGreenDown'],
  [1, 'en', 'redUpGreenDown'],
  [2, 'zh', 'greenUpRedDown'],
  [3, 'en', 'greenUpRedDown'],
  [3, 'zh', 'redUpGreenDown'],
  ['2', 'en', 'redUpGreenDown'],
] as const)('with %j stored, %s shows %s', (code, language, trend) => {
  Localized.changeLocale(language)
  if (code === undefined) defaultQVCacheManager.removeForeverData('QVColorTrendTypeKey')
  else defaultQVCacheManager.saveForeverData('QVColorTrendTypeKey', code)
  const config = new QVTransactionConfig()
  config.init()
  expect(config.colorTrendType).toBe(trend)
})

test('a choice of colours shows at once and is kept', () => {
  QVTransactionConfig.shareInstance.saveColorTrendType('greenUpRedDown')
  expect(root.dataset.trend).toBe('green-up')
  expect(defaultQVCacheManager.getForeverData('QVColorTrendTypeKey')).toBe(2)
})

test('the automatic loans are those of the signed-in user', () => {
  const { shareInstance } = QVTransactionConfig
  const session = QVUserInfoManager.sharedInstance
  for (const type of ['none', 'autoBorrow', 'autoRepay', 'borrowRepay'] as const) {
    session.userInfo = { ...QVUserInfo.fromMap({}), ...borrowFlags(type) }
    expect(shareInstance.borrowType).toBe(type)
  }
  session.userInfo = undefined
  expect(shareInstance.borrowType).toBe('none')
})
