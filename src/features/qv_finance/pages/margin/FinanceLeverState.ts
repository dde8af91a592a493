import { PageState } from 'platform/PageState'
import { follow } from 'qv_common/utils/follow'
import { Loaded } from 'qv_common/utils/Loaded'
import { type Leverage, lacksPairs, requestCrossLeverAssets, requestIsolatedLeverAccountList } from '../../calls/margin'
import { difference } from '../../model/Worth'
import { assets } from '../../stores/AssetsConvert'
import { followAssets } from '../../stores/followAssets'
import { marginKinds } from '../../stores/tabs'
import { MarginFilter } from './MarginFilter'

export class FinanceLeverState extends PageState {
  /** The isolated accounts, then the cross one. Each stays as it was while the other is shown. */
  readonly pairs = new Loaded<readonly Leverage[]>(async () => {
    const pairs = await requestIsolatedLeverAccountList()
    this.isPart = lacksPairs()
    return pairs
  })
  readonly cross = new Loaded(requestCrossLeverAssets)
  /** Only the pairs are there in which the user has an account. */
  isPart = false
  private readonly filters = {
    isolated: new MarginFilter('financeSmallAssetsIsolated'),
    cross: new MarginFilter('financeSmallAssetsCross'),
  }

  override initState(): void {
    followAssets(this)
    follow(this, () => [this.shown])
  }

  get isIsolated(): boolean {
    return marginKinds().index === 0
  }

  get shown(): Loaded<unknown> {
    return this.isIsolated ? this.pairs : this.cross
  }

  readonly refresh = async (): Promise<boolean> => {
    const [done] = await Promise.all([this.shown.load(), assets().refresh()])
    return done
  }

  get filter(): MarginFilter {
    return this.filters[this.isIsolated ? 'isolated' : 'cross']
  }

  get shownPairs() {
    return this.pairs.value?.filter((one) => this.filter.passes(one.totalConvertCNY, one.loanInConvertCNY))
  }
  get shownCoins() {
    return this.cross.value?.list.filter((one) => this.filter.passes(one.amount, one.loanIn))
  }

  /** What the accounts hold, and what of it belongs to the user. */
  get worth() {
    return this.isIsolated ? assets().main?.isolatedLever : assets().main?.crossLever
  }
  get equity() {
    return this.isIsolated ? assets().main?.isolatedNetLever : assets().main?.crossNetLever
  }
  get borrowed() {
    return difference(this.worth, this.equity)
  }
}
