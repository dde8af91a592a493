import { observed } from 'platform/PageState'
import { TabController } from 'qv_common/widgets/TabController'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { FuturesAssetsModel } from 'qv_trade_base/model/FuturesAssetsModel'
import type { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'

/** The two back ends of contracts that the tab shows. */
export type FuturesCategory = 'usd' | 'diff'

export type FuturesAsset = Pick<
  FuturesAssetsModel,
  'currencyName' | 'accountBalance' | 'crossWalletBalance' | 'availableBalance'
>

/** What the user has in one of them. Each answer replaces its own part; a missing one leaves it as it was. */
export class FuturesContent {
  readonly tabs = new TabController()
  positions?: readonly FuturesPositions[] = undefined
  assets?: readonly FuturesAsset[] = undefined
  marks: Readonly<Record<string, string>> = {}

  constructor(readonly category: FuturesCategory) {
    observed(this)
  }

  readonly load = async (): Promise<void> => {
    const ask = <T>(module: string, name: string): Promise<T | undefined> => QVModuleService.invoke(module, name)
    if (this.category === 'diff') {
      const rows = await ask<{ name: string; amount: string }[]>('qv_diff', 'requestAssetList')
      const none = { crossWalletBalance: '0.00', availableBalance: '0.00' }
      this.assets =
        rows?.map(({ name, amount }) => ({ ...none, currencyName: name, accountBalance: amount })) ?? this.assets
      return
    }
    await Promise.all([
      ask<FuturesPositions[]>('qv_futures', 'requestPositions').then((positions) => {
        this.positions = positions ?? this.positions
      }),
      ask<Record<string, string>>('qv_futures', 'requestMarkPrice').then((marks) => {
        this.marks = marks ?? this.marks
      }),
      ask<FuturesAssetsModel[]>('qv_futures', 'requestBalance').then((assets) => {
        this.assets = assets ?? this.assets
      }),
    ])
  }
}
