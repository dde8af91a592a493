import { PageState } from 'platform/PageState'
import { keepLoaded } from 'platform/timer'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { withLoading } from 'qv_common/network/withLoading'
import { Loaded } from 'qv_common/utils/Loaded'
import { Newest } from 'qv_common/utils/Newest'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { Localized } from 'qv_localizable/Localized'
import { localized } from '../../assets/localized'
import {
  everyStrategy,
  type FinanceAssetModel,
  type FinanceRobotModel,
  type FinanceRobotStrategyModel,
  requestGetAsset,
  requestRobotList,
  requestRobotStrategyList,
} from '../../calls/bots'
import { assets } from '../../stores/AssetsConvert'
import { followAssets } from '../../stores/followAssets'

/** The user's bots that follow one strategy, or any. */
class Robots extends Loaded<readonly FinanceRobotModel[]> {
  constructor(readonly strategyType = everyStrategy) {
    super(() => requestRobotList(strategyType))
  }
}

export class FinanceQuantitativeState extends PageState {
  income?: FinanceAssetModel = undefined
  strategies: readonly FinanceRobotStrategyModel[] = []
  robots = new Robots()
  readonly #newest = { income: new Newest(), strategies: new Newest() }

  override initState(): void {
    followAssets(this)
    this.whileVisible(
      // The exchange names the strategies in the user's language.
      () => [this.robots, Localized.language],
      () => {
        // Bots may have been started on a page that covered this one.
        for (const newest of Object.values(this.#newest)) newest.change()
        return keepLoaded(30_000, this.load)
      },
    )
  }

  private readonly load = async (): Promise<boolean> => {
    const answers = await Promise.all([
      this.#newest.income.load(requestGetAsset, (figures) => {
        this.income = figures
      }),
      this.loadStrategies(),
      this.robots.renew(),
    ])
    return answers.every(Boolean)
  }

  private readonly loadStrategies = (): Promise<boolean> =>
    this.#newest.strategies.load(requestRobotStrategyList, (rows) => {
      if (rows.length) this.strategies = rows
    })

  readonly refresh = async (): Promise<boolean> => {
    const answers = await Promise.all([this.load(), assets().refresh()])
    return answers.every(Boolean)
  }

  get strategyText(): string {
    const chosen = this.strategies.findLast(({ type }) => type === this.robots.strategyType)
    return chosen?.name ?? localized('所有策略')
  }

  readonly chooseStrategy = async (): Promise<void> => {
    const isHere = stillHere()
    if (!this.strategies.length && !(await withLoading(true, this.loadStrategies)))
      return CommonToast.show(commonLocalized('network_connect_fail'))
    if (!isHere()) return
    const { strategyType } = this.robots
    const every = { identify: everyStrategy, text: localized('所有策略') }
    const items = [every, ...this.strategies.map(({ type, name }) => ({ identify: type, text: name }))]
    const type = await QVActionDialog.show(items, strategyType, { maxHeight: 300 })
    if (type !== undefined && type !== strategyType) this.robots = new Robots(type)
  }
}
