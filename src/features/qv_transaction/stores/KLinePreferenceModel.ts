import { observed } from 'platform/PageState'
import { listOf, number, or, type Read, record, truth } from 'platform/read'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { defaultAssistIndexes, defaultMasterIndexes } from '../model/defaultIndexes'
import {
  AssistIndexType,
  type KLineIndexConfigs,
  MasterIndexType,
  readIndexConfigs,
  writeIndexConfigs,
} from '../model/KLineIndexConfig'
import { KLineIntervalsDefaultConfig, QVKLineType } from '../model/QVKLineType'

const key = 'KLinePreferenceKey'

/** How the user wants the charts. */
export interface KLinePreferenceModel {
  // The summary's place, whether a tap shows it, and the lock are only kept: no screen shows or changes them.
  summaryPosition: '0' | '1'
  showSummaryWithTap: boolean
  heightScale: number
  /** The intervals that stand as tabs. */
  klineTypeList: readonly QVKLineType[]
  masterIndexPreference: KLineIndexConfigs<MasterIndexType>
  assistIndexPreference: KLineIndexConfigs<AssistIndexType>
  assistIndexLock: boolean
}

const first = (): KLinePreferenceModel => ({
  summaryPosition: '0',
  showSummaryWithTap: false,
  heightScale: 1,
  klineTypeList: KLineIntervalsDefaultConfig.defaultConfig(),
  masterIndexPreference: defaultMasterIndexes,
  assistIndexPreference: defaultAssistIndexes,
  assistIndexLock: false,
})

const fromJson: Read<KLinePreferenceModel> = record({
  summaryPosition: (code) => (code === '1' ? '1' : '0'),
  showSummaryWithTap: or(truth, false),
  heightScale: or(number, 1),
  klineTypeList: or(listOf(QVKLineType.fromJson), KLineIntervalsDefaultConfig.defaultConfig()),
  masterIndexPreference: or(readIndexConfigs(MasterIndexType), {}),
  assistIndexPreference: or(readIndexConfigs(AssistIndexType), {}),
  assistIndexLock: or(truth, false),
})

/** The height always has a fraction: "1.0". */
const toJson = (model: KLinePreferenceModel): string =>
  JSON.stringify({
    ...model,
    klineTypeList: model.klineTypeList.map(QVKLineType.toJson),
    masterIndexPreference: writeIndexConfigs(MasterIndexType, model.masterIndexPreference),
    assistIndexPreference: writeIndexConfigs(AssistIndexType, model.assistIndexPreference),
  }).replace(/("heightScale":\d+)(?=,)/, '$1.0')

export const storedPreferences = (): KLinePreferenceModel => defaultQVCacheManager.read(key, fromJson) ?? first()

let shown: { current: KLinePreferenceModel } | undefined

/** The charts follow it. */
export const klinePreferences = () => (shown ??= observed({ current: storedPreferences() }))

/** Changes it for good: however the user leaves the page on which they chose. */
export function changeKLinePreferences(change: Partial<KLinePreferenceModel>): void {
  const preferences = klinePreferences()
  preferences.current = { ...preferences.current, ...change }
  defaultQVCacheManager.saveJson(key, toJson(preferences.current))
}
