import { observed } from 'platform/PageState'
import { Newest } from 'qv_common/utils/Newest'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { TabController } from 'qv_common/widgets/TabController'
import type { QvDiff } from 'qv_futures/QvDiff'
import type { QvFutures } from 'qv_futures/QvFutures'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { FuturesAssetsModel } from 'qv_trade_base/model/FuturesAssetsModel'
import type { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import type { Worth } from '../../model/Worth'
import { assets, worthOfUsdt } from '../../stores/AssetsConvert'
import type { FuturesCategory } from '../../stores/tabs'

export type FuturesAsset = Pick<
  FuturesAssetsModel,
  'currencyName' | 'accountBalance' | 'crossWalletBalance' | 'availableBalance'
>

function diffAsset({ name, amount, freeze }: { name: string; amount: string; freeze: string }): FuturesAsset {
  const free = StringUtil.subtractDecStr(amount, freeze)
  return { currencyName: name, accountBalance: amount, crossWalletBalance: free, availableBalance: free }
}

/** The account of the perpetual contracts that one coin pays. Each answer replaces its own part. */
class PerpetualAccount {
  positions?: readonly FuturesPositions[] = undefined
  assets?: readonly FuturesAsset[] = undefined
  marks: Readonly<Partial<Record<string, string>>> = {}
  readonly #newest = { positions: new Newest(), marks: new Newest(), assets: new Newest() }

  constructor(private readonly area: 'U' | 'DQ') {
    observed(this)
  }

  /** Tells whether everything has come. Each part is shown as soon as it is there. */
  async load(): Promise<boolean> {
    const { area } = this
    const { positions, marks, assets } = this.#newest
    const futures = QVModuleService.use<QvFutures>('qv_futures')
    const answers = await Promise.all([
      positions.load(
        async () => futures?.requestPositions(area),
        (rows) => {
          this.positions = rows
        },
      ),
      marks.load(
        async () => futures?.requestMarkPrice(area === 'DQ' ? 'dq' : 'usdt'),
        (prices) => {
          this.marks = prices
        },
      ),
      assets.load(
        async () => futures?.requestBalance(area),
        (rows) => {
          this.assets = rows
        },
      ),
    ])
    return answers.every(Boolean)
  }
}

const together = <T>(rows?: readonly T[], more: readonly T[] = []) => rows && [...rows, ...more]

/** What the user has in one of them. */
export class FuturesContent {
  readonly tabs = new TabController()
  failed = false
  private readonly inUsdt = new PerpetualAccount('U')
  private readonly inDq = new PerpetualAccount('DQ')
  private diffAssets?: readonly FuturesAsset[] = undefined
  /** Of the second contract's open positions, in USDT. */
  private diffProfit?: string = undefined
  readonly #newest = new Newest()

  constructor(readonly category: FuturesCategory) {
    observed(this)
  }

  get positions(): readonly FuturesPositions[] | undefined {
    return together(this.inUsdt.positions, this.inDq.positions)
  }
  get assets(): readonly FuturesAsset[] | undefined {
    return this.category === 'diff' ? this.diffAssets : together(this.inUsdt.assets, this.inDq.assets)
  }
  get marks(): Readonly<Partial<Record<string, string>>> {
    return { ...this.inUsdt.marks, ...this.inDq.marks }
  }

  /** What the open positions have made. */
  get profit(): Worth | undefined {
    return this.category === 'diff' ? worthOfUsdt(this.diffProfit) : assets().usdFutures?.profit
  }

  /** The same in one of the account's coins. */
  profitIn(coin: string): string {
    if (this.category === 'usd') return assets().profitIn(coin)
    return (coin.toUpperCase() === 'USDT' && this.diffProfit) || '0'
  }

  /** Tells whether everything has come. Few have anything in DQ, so that may be missing. */
  readonly load = async (): Promise<boolean> => {
    const [done] = await Promise.all(
      this.category === 'diff' ? [this.loadDiff()] : [this.inUsdt.load(), this.inDq.load()],
    )
    this.failed = !done
    return !this.failed
  }

  private async loadDiff(): Promise<boolean> {
    const diff = QVModuleService.use<QvDiff>('qv_diff')
    const counts = this.#newest.ask()
    const [rows, isolated, cross] = await Promise.all([
      diff?.requestAssetList(),
      diff?.requestPositions('isolated'),
      diff?.requestPositions('cross'),
    ])
    if ((rows || (isolated && cross)) && counts()) {
      this.diffAssets = rows?.map(diffAsset) ?? this.diffAssets
      if (isolated && cross)
        this.diffProfit = [...isolated, ...cross].reduce(
          (sum, { unrealizedPnl }) => StringUtil.addDecStr(sum, unrealizedPnl),
          '0',
        )
    }
    return !!(rows && isolated && cross)
  }
}
