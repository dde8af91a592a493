import { observed } from 'platform/PageState'
import { Balance } from 'qv_common/utils/Loaded'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { TextController } from 'qv_common/widgets/TextController'
import { requestSpotCurrencyList } from '../../calls/CoinBalance'
import { type Amounts, byCoin, type TransferAccount } from './accounts'

/** A transfer of one coin between the spot account and another one. Another account gets another form. */
export class TransferForm {
  readonly amount = new TextController()
  coin: string
  /** What each side can give. */
  readonly spot = new Balance<Amounts>(async () => {
    const coins = await requestSpotCurrencyList()
    return coins && byCoin(coins, ({ currencyType, available }) => [currencyType, available])
  })
  private readonly main: Balance<Amounts>
  private readonly rest: Balance<Amounts>
  /** How many fraction digits may be typed; missing until it is known. */
  decimals?: number
  /** The first try to learn them has failed, so what is typed is good enough. */
  lacksDecimals = false

  constructor(
    readonly account: TransferAccount,
    coin: string,
  ) {
    this.main = new Balance(account.load)
    this.rest = new Balance(account.loadRest ?? (async () => ({})))
    this.coin = account.type === 'diffAccount' ? 'USDT' : coin
    this.decimals = account.decimalsOf ? undefined : 8
    observed(this)
  }

  get other(): Amounts | undefined {
    return this.main.value && { ...this.main.value, ...this.rest.value }
  }

  get balances(): Balance<Amounts>[] {
    return [this.spot, this.main, this.rest]
  }

  async load(): Promise<void> {
    await Promise.all([this.spot.load(), this.main.load()])
  }

  /** Ends with the last requests for what there is. */
  async settled(): Promise<void> {
    await Promise.all([this.spot.settled(), this.main.settled()])
  }

  /** Tells whether they are known. */
  readonly loadDecimals = async (): Promise<boolean> => {
    const { coin, account } = this
    const ask = account.decimalsOf ?? (async () => 8)
    const decimals = await ask(coin).catch((error) => {
      console.warn(`The digits of ${coin} are not known. ${error}`)
      return undefined
    })
    if (coin !== this.coin) return false
    this.lacksDecimals = decimals === undefined
    if (decimals === undefined) return false
    this.decimals = decimals
    // What can't be moved doesn't stay in sight.
    this.amount.text = StringUtil.cutTo(this.amount.text, decimals)
    return true
  }

  get isKnown(): boolean {
    return !!this.spot.value && !!this.other
  }

  /** What the side that gives has of a coin, cut to what may be typed: rounded it could be more than there is. */
  amountOf(coin: string, toSpot: boolean, decimals = 8): string {
    const from = toSpot ? this.other : this.spot.value
    if (!from) return '--'
    const amount = from[coin.toUpperCase()] ?? '0'
    if (!StringUtil.isNum(amount)) return '--'
    return StringUtil.isZero(amount) ? '0.00' : StringUtil.withDecimal(amount, decimals, { filterZero: true })
  }
  available = (toSpot: boolean): string => this.amountOf(this.coin, toSpot, this.decimals)

  /** The coins that both sides can hold, with what may be moved of them. */
  coins(toSpot: boolean): [coin: string, amount: string][] {
    const { spot, other = {} } = this
    return Object.keys(other)
      .filter((coin) => coin in (spot.value ?? {}))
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
    this.lacksDecimals = false
    if (this.account.decimalsOf) this.decimals = undefined
  }
}
