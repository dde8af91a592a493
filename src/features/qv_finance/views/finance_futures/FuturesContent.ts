import { observed } from 'platform/PageState'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { TabController } from 'qv_common/widgets/TabController'
import type { QvDiff } from 'qv_futures/QvDiff'
import type { QvFutures } from 'qv_futures/QvFutures'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { FuturesAssetsModel } from 'qv_trade_base/model/FuturesAssetsModel'
import type { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import type { FuturesCategory } from '../../common/tabs'
import { assets, worthOfUsdt } from '../../model/AssetsConvert'
import type { Worth } from '../../model/Worth'

export type FuturesAsset = Pick<
  FuturesAssetsModel,
  'currencyName' | 'accountBalance' | 'crossWalletBalance' | 'availableBalance'
>

function diffAsset({ name, amount, freeze }: { name: string; amount: string; freeze: string }): FuturesAsset {
  const free = StringUtil.subtractDecStr(amount, freeze)
  return { currencyName: name, accountBalance: amount, crossWalletBalance: free, availableBalance: free }
}

/** What the user has in one of them. Each answer replaces its own part; a missing one leaves it as it was. */
export class FuturesContent {
  readonly tabs = new TabController()
  positions?: readonly FuturesPositions[] = undefined
  assets?: readonly FuturesAsset[] = undefined
  marks: Readonly<Partial<Record<string, string>>> = {}

  /** Of the second contract's open positions, in USDT. */
  private diffProfit?: string = undefined
  failed = false

  constructor(readonly category: FuturesCategory) {
    observed(this)
  }

  /** What the open positions have made. */
  get profit(): Worth | undefined {
    return this.category === 'diff' ? worthOfUsdt(this.diffProfit) : assets().usdFutures?.profit
  }

  /** Tells whether everything has come. */
  readonly load = async (): Promise<boolean> => {
    this.failed = !(await (this.category === 'diff' ? this.loadDiff() : this.loadUsd()))
    return !this.failed
  }

  private async loadDiff(): Promise<boolean> {
    const diff = QVModuleService.use<QvDiff>('qv_diff')
    const [rows, isolated, cross] = await Promise.all([
      diff?.requestAssetList(),
      diff?.requestPositions('isolated'),
      diff?.requestPositions('cross'),
    ])
    this.assets = rows?.map(diffAsset) ?? this.assets
    if (isolated && cross)
      this.diffProfit = [...isolated, ...cross].reduce(
        (sum, { unrealizedPnl }) => StringUtil.addDecStr(sum, unrealizedPnl),
        '0',
      )
    return !!(rows && isolated && cross)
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
