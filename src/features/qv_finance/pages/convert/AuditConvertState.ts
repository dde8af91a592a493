import { PageState } from 'platform/PageState'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { withErrors } from 'qv_common/network/withLoading'
import { follow } from 'qv_common/utils/follow'
import { Balance } from 'qv_common/utils/Loaded'
import { Newest } from 'qv_common/utils/Newest'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { TextController } from 'qv_common/widgets/TextController'
import { localized } from '../../assets/localized'
import { CoinBalance, requestUserAssets } from '../../calls/CoinBalance'
import {
  type FinanceConvertCurrency,
  requestAutoExUsdt,
  requestGetExCurrencyList,
  requestGetExchangePrice,
  requestGetExUsdtAmt,
} from '../../calls/convert'
import { confirmConversion } from './confirmConversion'
import { amountText } from './tokenText'

/** Tokens of any coin become those of USDT, and these become USDT. */
export type ConvertTabItemType = 'waitAudit' | 'goConvert'

export class AuditConvertState extends PageState {
  readonly amount = new TextController()
  currencies?: readonly FinanceConvertCurrency[] = undefined
  failed = false
  /** Missing while there is nothing to convert from. */
  from?: string
  price?: number = undefined
  isAutomatic = false
  private readonly quotas = new Balance(requestGetExUsdtAmt)
  private readonly balances = new Balance(async () => {
    const coins = await requestUserAssets()
    return coins && new Map(coins.map((one) => [one.currencyType.toUpperCase(), CoinBalance.availableStr(one)]))
  })
  readonly #newestAutomatic = new Newest()

  constructor(readonly type: ConvertTabItemType) {
    super()
    if (type === 'goConvert') this.from = 'USDTK'
  }

  get to(): string {
    return this.type === 'goConvert' ? 'USDT' : 'USDTK'
  }

  get quota(): number | undefined {
    return this.quotas.value
  }

  override initState(): void {
    follow(this, () => [this.quotas, this.balances])
    void this.load()
  }

  readonly load = async (): Promise<void> => {
    if (this.type === 'goConvert') void this.setAutomatic()
    this.failed = false
    this.currencies = await requestGetExCurrencyList()
    // The way from one USDT to the other is known without a list.
    this.failed = !this.currencies && !this.from
    this.choose(this.from ?? this.tokens[0]?.currencyName)
  }

  /** What can become the token of USDT. */
  get tokens(): readonly FinanceConvertCurrency[] {
    return this.currencies?.filter(({ molCoin, currencyName }) => molCoin === 1 && currencyName !== 'USDTK') ?? []
  }

  /** What the user has of a token; nothing while that is not known. */
  balanceOf = (coin = ''): string | undefined => this.balances.value && (this.balances.value.get(coin) ?? '0')

  /** The coin's own rules, with the usual ones for a coin that is not listed. */
  rulesOf(coin?: string): Pick<FinanceConvertCurrency, 'amountDecimal' | 'minExAmt'> {
    const found = this.currencies?.find(({ molCoin, currencyName }) => molCoin === 1 && currencyName === coin)
    return found ?? { amountDecimal: 8, minExAmt: 1e-8 }
  }

  choose(from?: string): void {
    this.from = from
    this.amount.text = ''
    this.price = undefined
    if (!from) return
    void requestGetExchangePrice(from, this.to).then((price) => {
      if (from === this.from) this.price = price
    })
  }

  /** What the amount brings at the last price; nothing without both. */
  get received(): string {
    const { price, amount } = this
    if (!price || StringUtil.isZero(amount.text)) return ''
    return amountText(StringUtil.withDecimal(StringUtil.multiplyDecStr(amount.text, String(price)), 8))
  }

  private get isTooMuch(): boolean {
    const balance = this.balanceOf(this.from)
    return balance !== undefined && StringUtil.greaterThanDecStr(this.amount.text, balance)
  }

  readonly checkCondition = (): void => {
    if (this.isTooMuch) CommonToast.show(localized('余额不足，请重新填写'))
  }

  private get error(): string {
    const { text } = this.amount
    const { minExAmt } = this.rulesOf(this.from)
    if (StringUtil.isZero(text)) return localized('请输入兑换金额')
    if (this.isTooMuch) return localized('余额不足，请重新填写')
    if (StringUtil.greaterThanDecStr(String(minExAmt), text))
      return localized('兑换金额不能小于$amount', { $amount: amountText(minExAmt) })
    return ''
  }

  async preview(): Promise<void> {
    const { from, to, error } = this
    if (!from) return
    if (error) {
      CommonToast.show(error)
      return
    }
    const amount = this.amount.text
    const isHere = stillHere()
    // The form may have stood there for a while.
    const price = await requestGetExchangePrice(from, to, withErrors)
    if (!price || !this.visible || !isHere()) return
    if (this.from === from) this.price = price
    const result = await confirmConversion({ from, to, amount, price, decimals: this.rulesOf(to).amountDecimal })
    if (!result) return
    if (this.from === from) this.price = result.price
    if (result.isDone) await this.balances.settled()
  }

  /** Turns the daily conversion on or off, or only asks which it is. The switch follows the answer. */
  async setAutomatic(isOn?: boolean): Promise<void> {
    const automatic = this.#newestAutomatic
    await automatic.load(
      () => requestAutoExUsdt(isOn),
      (isAutomatic) => {
        this.isAutomatic = isAutomatic
      },
    )
    if (isOn === undefined) return
    automatic.change()
    void this.setAutomatic()
  }
}
