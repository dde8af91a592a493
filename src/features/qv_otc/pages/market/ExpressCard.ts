import { observed } from 'platform/PageState'
import { TabController } from 'qv_common/widgets/TabController'
import { TextController } from 'qv_common/widgets/TextController'
import type { QVOtcHomeTransPairs, Side } from '../../model/OtcMarkets'
import { otcFilter } from '../../stores/QVOtcHomeFilterItem'
import { otcSession } from '../../stores/session'

const expressCoins = ['USDT', 'BTC', 'ETH'] as const

/** One coin to buy or sell at once, as far as the user has filled it in. */
export class ExpressCard {
  readonly amount = new TextController()
  /** The amount is money; otherwise it is coins. */
  isMoney: boolean

  constructor(
    readonly side: Side,
    readonly coin: (typeof expressCoins)[number],
    private readonly pairs: readonly QVOtcHomeTransPairs[],
  ) {
    this.isMoney = side === 'buy'
    observed(this)
  }

  /** Nothing when the coin is not traded against the chosen fiat. */
  get pair(): QVOtcHomeTransPairs | undefined {
    const fiat = otcFilter.currency?.showName
    return this.pairs.find(
      ({ currencyType, exchangeType }) => currencyType.toUpperCase() === this.coin && exchangeType === fiat,
    )
  }
  get decimals(): number {
    return (this.isMoney ? this.pair?.totalMoneyPrecision : this.pair?.numberBixDian) ?? 8
  }
  /** What the user can sell; nothing while nobody knows. */
  get available(): string | undefined {
    return otcSession().balances?.find(({ currencyType }) => currencyType === this.coin)?.available
  }

  turn(): void {
    this.isMoney = !this.isMoney
    this.amount.text = ''
  }
}

/** The cards of one side, and which of them is open. */
export class ExpressSide {
  readonly tabs = new TabController()
  readonly cards: readonly ExpressCard[]

  constructor(
    readonly side: Side,
    pairs: readonly QVOtcHomeTransPairs[],
  ) {
    this.cards = expressCoins.map((coin) => new ExpressCard(side, coin, pairs))
  }
}
