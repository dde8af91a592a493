import { autorun } from 'mobx'
import { type End, observed } from 'platform/PageState'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import type { AssistIndexType, MasterIndexType } from '../../model/KLineIndexConfig'
import { QVKLineType } from '../../model/QVKLineType'
import { klinePreferences } from '../../stores/KLinePreferenceModel'

export const masterIndexTypes = ['ma', 'ema', 'boll'] as const
export const assistIndexTypes = ['macd', 'kdj', 'rsi'] as const

/** What a user wants to see of a market: an interval and two indexes. It stays when they go on to another one. */
export class KLineChoice {
  /** The order book's depth stands in the place of the bars. */
  isDepthShown = false

  constructor(
    public type: QVKLineType,
    public masterIndexType: MasterIndexType,
    public assistIndexType: AssistIndexType,
  ) {
    observed(this)
  }

  changeKLineType(type: QVKLineType): void {
    this.isDepthShown = false
    if (!QVKLineType.equal(type, this.type)) this.type = type
  }

  /** Another tap on an index turns it off. */
  masterIndexConfigOnTap(type: MasterIndexType): void {
    this.masterIndexType = type === this.masterIndexType ? 'none' : type
  }

  assistIndexConfigOnTap(type: AssistIndexType): void {
    this.assistIndexType = type === this.assistIndexType ? 'none' : type
  }
}

// Under these names the last choices are stored.
const typeKey = 'klineTypeSelectedTypeCache'
const masterKey = 'klineMasterIndexTypeCache'
const assistKey = 'klineAssistIndexTypeCache'

const storedIn = <T extends string>(key: string, types: readonly T[], first: T) =>
  types.find((type) => type.toUpperCase() === defaultQVCacheManager.getData(key, '')) ?? first

/** An interval is stored by the place of its tab. That of those without one leads to the second tab. */
function storedType(): QVKLineType {
  const { klineTypeList } = klinePreferences().current
  const place = Number(defaultQVCacheManager.getData(typeKey, '') || 1)
  return klineTypeList[place] ?? klineTypeList[1] ?? QVKLineType.of(1, 'min')
}

export const storedChoice = (): KLineChoice =>
  new KLineChoice(
    storedType(),
    storedIn(masterKey, masterIndexTypes, 'ema'),
    storedIn(assistKey, assistIndexTypes, 'macd'),
  )

/** Stores each change. An index that is turned off will be back the next time. */
export function storeChanges(choice: KLineChoice): End {
  const save = (key: string, value: () => string) =>
    autorun(() => value() !== 'NONE' && defaultQVCacheManager.saveData(key, value()))
  const ends = [
    save(typeKey, () => {
      const { klineTypeList } = klinePreferences().current
      const place = klineTypeList.findIndex((type) => QVKLineType.equal(type, choice.type))
      return String(place < 0 ? klineTypeList.length : place)
    }),
    save(masterKey, () => choice.masterIndexType.toUpperCase()),
    save(assistKey, () => choice.assistIndexType.toUpperCase()),
  ]
  return () => {
    for (const end of ends) end()
  }
}
