import { observed } from 'platform/PageState'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { TextController } from 'qv_common/widgets/TextController'
import { requestSpotCurrencyList } from '../../../model/CoinBalance'
import type { Amounts, TransferAccount } from './accounts'

/** A transfer of one coin between the spot account and another one. Another account gets another form. */
export class TransferForm {
  readonly amount = new TextController()
  coin: string
  /** What each side can give; missing until it is known. */
  spot?: Amounts = undefined
  other?: Amounts = undefined
  decimals = 8
  isSending = false

  constructor(
    readonly account: TransferAccount,
    coin: string,
  ) {
    this.coin = account.type === 'diffAccount' ? 'USDT' : coin
    observed(this)
  }

  readonly load = async (): Promise<void> => {
    await Promise.all([
      requestSpotCurrencyList().then((coins) => {
        if (coins) this.spot = Object.fromEntries(coins.map(({ currencyType, available }) => [currencyType, available]))
      }),
      this.account.load().then((amounts) => {
        this.other = amounts ?? this.other
      }),
      this.loadDecimals(),
    ])
  }

  private async loadDecimals(): Promise<void> {
    const { coin } = this
    const decimals = await this.account.decimalsOf?.(coin)
    if (coin === this.coin) this.decimals = decimals ?? 8
  }

  /** What may be moved, cut to what may be typed: a rounded amount could be more than there is. */
  available(toSpot: boolean): string {
    const from = toSpot ? this.other : this.spot
    if (!from) return '--'
    const amount = from[this.coin] ?? '0'
    return StringUtil.isZero(amount) ? '0.00' : StringUtil.withDecimal(amount, this.decimals, { filterZero: true })
  }

  /** The coins that both sides can hold, with what the side that gives has of them. */
  coins(toSpot: boolean): [coin: string, amount: string][] {
    const { spot = {}, other = {} } = this
    return Object.keys(other)
      .filter((coin) => coin in spot)
      .map((coin) => [coin, (toSpot ? other : spot)[coin] ?? '0'])
  }

  choose(coin: string): void {
    if (coin === this.coin) return
    this.coin = coin
    this.amount.text = ''
    void this.loadDecimals()
  }
}
