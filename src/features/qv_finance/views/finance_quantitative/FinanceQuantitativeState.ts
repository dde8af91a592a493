import { observed, PageState } from 'platform/PageState'
import { every } from 'platform/timer'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { Localized } from 'qv_localizable/Localized'
import { localized } from '../../common/localized'
import { followAssets } from '../../component/followAssets'
import { assets } from '../../model/AssetsConvert'
import {
  everyStrategy,
  type FinanceAssetModel,
  type FinanceRobotModel,
  type FinanceRobotStrategyModel,
  requestGetAsset,
  requestRobotList,
  requestRobotStrategyList,
} from '../../model/bots'

/** The user's bots that follow one strategy, or any. */
class Robots {
  list?: readonly FinanceRobotModel[] = undefined
  failed = false

  constructor(readonly strategyType = everyStrategy) {
    observed(this)
  }

  readonly load = async (): Promise<boolean> => {
    const list = await requestRobotList(this.strategyType)
    this.failed = !list
    this.list = list ?? this.list
    return !!list
  }
}

export class FinanceQuantitativeState extends PageState {
  income?: FinanceAssetModel = undefined
  strategies: readonly FinanceRobotStrategyModel[] = []
  robots = new Robots()

  override initState(): void {
    followAssets(this)
    this.whileVisible(
      // The exchange names the strategies in the user's language.
      () => [this.robots, Localized.language],
      () => every(30_000, this.load),
    )
  }

  private readonly load = async (): Promise<boolean> => {
    const [income, strategies, done] = await Promise.all([
      requestGetAsset(),
      requestRobotStrategyList(),
      this.robots.load(),
    ])
    this.income = income ?? this.income
    this.strategies = strategies?.length ? strategies : this.strategies
    return !!income && !!strategies && done
  }

  readonly refresh = async (): Promise<boolean> => {
    const answers = await Promise.all([this.load(), assets().refresh()])
    return answers.every(Boolean)
  }

  get strategyText(): string {
    const chosen = this.strategies.findLast(({ type }) => type === this.robots.strategyType)
    return chosen?.name ?? localized('所有策略')
  }

  readonly chooseStrategy = async (): Promise<void> => {
    const { strategyType } = this.robots
    const every = { identify: everyStrategy, text: localized('所有策略') }
    const items = [every, ...this.strategies.map(({ type, name }) => ({ identify: type, text: name }))]
    const type = await QVActionDialog.show(items, strategyType, { maxHeight: 300 })
    if (type !== undefined && type !== strategyType) this.robots = new Robots(type)
  }
}
