import { PageState } from 'platform/PageState'
import { keepLoaded } from 'platform/timer'
import { moneyMoves } from 'qv_common/network/moneyMoves'
import { Newest } from 'qv_common/utils/Newest'
import {
  type CrossLeverAssets,
  type Leverage,
  lacksPairs,
  requestCrossLeverAssets,
  requestIsolatedLeverAccountList,
} from '../../calls/margin'
import { difference } from '../../model/Worth'
import { assets } from '../../stores/AssetsConvert'
import { followAssets } from '../../stores/followAssets'
import { marginKinds } from '../../stores/tabs'
import { MarginFilter } from './MarginFilter'

export class FinanceLeverState extends PageState {
  /** The isolated accounts, then the cross one. Each stays as it was while the other is shown. */
  pairs?: readonly Leverage[] = undefined
  cross?: CrossLeverAssets = undefined
  failed = false
  /** Only the pairs are there in which the user has an account. */
  isPart = false
  readonly #newest = { pairs: new Newest(), cross: new Newest() }
  private readonly filters = {
    isolated: new MarginFilter('financeSmallAssetsIsolated'),
    cross: new MarginFilter('financeSmallAssetsCross'),
  }

  override initState(): void {
    followAssets(this)
    this.whileVisible(
      () => [this.isIsolated, moneyMoves.count],
      () => {
        // A loan may have been taken on a page that covered this one.
        for (const newest of Object.values(this.#newest)) newest.change()
        return keepLoaded(30_000, this.load)
      },
    )
  }

  get isIsolated(): boolean {
    return marginKinds().index === 0
  }

  private async loadPairs(): Promise<boolean> {
    const hasCome = await this.#newest.pairs.load(requestIsolatedLeverAccountList, (pairs) => {
      this.pairs = pairs
    })
    this.isPart = lacksPairs()
    return hasCome
  }

  private loadCross(): Promise<boolean> {
    return this.#newest.cross.load(requestCrossLeverAssets, (cross) => {
      this.cross = cross
    })
  }

  readonly load = async (): Promise<boolean> => {
    const done = await (this.isIsolated ? this.loadPairs() : this.loadCross())
    this.failed = !done
    return done
  }

  readonly refresh = async (): Promise<boolean> => {
    const [done] = await Promise.all([this.load(), assets().refresh()])
    return done
  }

  get filter(): MarginFilter {
    return this.filters[this.isIsolated ? 'isolated' : 'cross']
  }

  get shownPairs() {
    return this.pairs?.filter((one) => this.filter.passes(one.totalConvertCNY, one.loanInConvertCNY))
  }
  get shownCoins() {
    return this.cross?.list.filter((one) => this.filter.passes(one.amount, one.loanIn))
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
