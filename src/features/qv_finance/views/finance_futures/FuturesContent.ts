import { observed } from 'platform/PageState'
import { TabController } from 'qv_common/widgets/TabController'
import type { QvDiff } from 'qv_futures/QvDiff'
import type { QvFutures } from 'qv_futures/QvFutures'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { FuturesAssetsModel } from 'qv_trade_base/model/FuturesAssetsModel'
import type { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import type { FuturesCategory } from '../../common/tabs'

export type FuturesAsset = Pick<
  FuturesAssetsModel,
  'currencyName' | 'accountBalance' | 'crossWalletBalance' | 'availableBalance'
>

/** What the user has in one of them. Each answer replaces its own part; a missing one leaves it as it was. */
export class FuturesContent {
  readonly tabs = new TabController()
  positions?: readonly FuturesPositions[] = undefined
  assets?: readonly FuturesAsset[] = undefined
  marks: Readonly<Partial<Record<string, string>>> = {}

  failed = false

  constructor(readonly category: FuturesCategory) {
    observed(this)
  }

  /** Tells whether everything has come. */
  readonly load = async (): Promise<boolean> => {
    this.failed = !(await (this.category === 'diff' ? this.loadDiff() : this.loadUsd()))
    return !this.failed
  }

  private async loadDiff(): Promise<boolean> {
    const rows = await QVModuleService.use<QvDiff>('qv_diff')?.requestAssetList()
    // This back end does not tell what is free.
    const free = { crossWalletBalance: '0.00', availableBalance: '0.00' }
    this.assets =
      rows?.map(({ name, amount }) => ({ ...free, currencyName: name, accountBalance: amount })) ?? this.assets
    return !!rows
  }

  private async loadUsd(): Promise<boolean> {
    const futures = QVModuleService.use<QvFutures>('qv_futures')
    const answers = await Promise.all([
      this.take('positions', futures?.requestPositions()),
      this.take('marks', futures?.requestMarkPrice()),
      this.take('assets', futures?.requestBalance()),
    ])
    return answers.every(Boolean)
  }

  /** Each is shown as soon as it is there. */
  private async take<K extends 'positions' | 'marks' | 'assets'>(
    part: K,
    answer: Promise<this[K] | undefined> | undefined,
  ): Promise<boolean> {
    const value = await answer
    if (value) this[part] = value
    return !!value
  }
}
