import { observed } from 'platform/PageState'
import { Newest } from 'qv_common/utils/Newest'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { TextController } from 'qv_common/widgets/TextController'
import { requestSpotCurrencyList } from '../../calls/CoinBalance'
import { type Amounts, byCoin, type TransferAccount } from './accounts'

/** A transfer of one coin between the spot account and another one. Another account gets another form. */
export class TransferForm {
  readonly amount = new TextController()
  coin: string
  /** What each side can give; missing until it is known. */
  spot?: Amounts = undefined
  other?: Amounts = undefined
  /** How many fraction digits may be typed; missing until it is known. */
  decimals?: number
  readonly #newest = { spot: new Newest(), other: new Newest() }

  constructor(
    readonly account: TransferAccount,
    coin: string,
  ) {
    this.coin = account.type === 'diffAccount' ? 'USDT' : coin
    this.decimals = account.decimalsOf ? undefined : 8
    observed(this)
  }

  readonly load = async (): Promise<void> => {
    await Promise.all([this.loadSpot(), this.loadOther()])
  }

  /** Loads anew what there is: coins have moved, or may have. */
  renew(): Promise<void> {
    for (const newest of Object.values(this.#newest)) newest.change()
    return this.load()
  }

  private loadSpot(): Promise<boolean> {
    return this.#newest.spot.load(requestSpotCurrencyList, (coins) => {
      this.spot = byCoin(coins, ({ currencyType, available }) => [currencyType, available])
    })
  }

  private loadOther(): Promise<boolean> {
    return this.#newest.other.load(this.account.load, (amounts) => {
      this.other = amounts
    })
  }

  /** Tells whether they are known. */
  readonly loadDecimals = async (): Promise<boolean> => {
    const { coin, account } = this
    const decimals = account.decimalsOf ? await account.decimalsOf(coin) : 8
    if (decimals === undefined || coin !== this.coin) return false
    this.decimals = decimals
    // What can't be moved doesn't stay in sight.
    this.amount.text = StringUtil.cutTo(this.amount.text, decimals)
    return true
  }

  get isKnown(): boolean {
    return !!this.spot && !!this.other
  }

  /** What the side that gives has of a coin, cut to what may be typed: rounded it could be more than there is. */
  amountOf(coin: string, toSpot: boolean, decimals = 8): string {
    const from = toSpot ? this.other : this.spot
    if (!from) return '--'
    const amount = from[coin.toUpperCase()] ?? '0'
    return StringUtil.isZero(amount) ? '0.00' : StringUtil.withDecimal(amount, decimals, { filterZero: true })
  }
  available = (toSpot: boolean): string => this.amountOf(this.coin, toSpot, this.decimals)

  /** The coins that both sides can hold, with what may be moved of them. */
  coins(toSpot: boolean): [coin: string, amount: string][] {
    const { spot = {}, other = {} } = this
    return Object.keys(other)
      .filter((coin) => coin in spot)
      .map((coin) => [coin, this.amountOf(coin, toSpot)])
  }

  /** The smallest amount that can be typed. */
  get least(): string {
    if (this.decimals === undefined) return '--'
    return this.decimals ? `0.${'1'.padStart(this.decimals, '0')}` : '1'
  }

  choose(coin: string): void {
    if (coin === this.coin) return
    this.coin = coin
    this.amount.text = ''
    if (this.account.decimalsOf) this.decimals = undefined
  }
}
