import { PageState } from 'platform/PageState'
import { askBeforeLeaving } from 'qv_common/navigator/QVNavigator'
import { follow } from 'qv_common/utils/follow'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { TextController } from 'qv_common/widgets/TextController'
import type { Wallet } from '../actions/wallet'
import { localized } from '../assets/localized'
import { getAccounts, getMerchantAccounts } from '../calls/accounts'
import { OTCFormatter } from '../model/OTCFormatter'
import type { QVOtcHomeTransPairs } from '../model/OtcMarkets'
import { isSale, payWaysOf, type QVOtcAdItem, signOf } from '../model/QVOtcAdItem'
import { isAuthMerchant } from '../model/QVOtcUser'
import type { QVOtcUserAccount } from '../model/QVOtcUserAccount'
import { otcFilter } from '../stores/QVOtcHomeFilterItem'
import { payWayOf, payWays } from '../stores/QVOtcPayWayStore'
import { otcSession } from '../stores/session'

const { substring, actuallyMoneyFromTradeCoinAmount, tradeCoinAmountFromMoney } = OTCFormatter
const { greaterThanDecStr } = StringUtil

export interface OrderFormProps {
  ad: QVOtcAdItem
  pair: QVOtcHomeTransPairs
  /** What the user has chosen and typed already. */
  payWay?: number
  isMoney?: boolean
  amount?: string
  /** Offers that could take this one's place, itself among them. */
  others?: readonly QVOtcAdItem[]
  wallet?: Wallet
  /** 1 for an order placed at once, 0 from the list of offers. */
  channel?: 0 | 1
}

/** An order as the user fills it in. The amount is money, or coins after a turn of the switch. */
export class OrderForm extends PageState {
  ad: QVOtcAdItem
  isMoney: boolean
  readonly amount = new TextController()
  /** What lies beside the form: the pay ways, or the other offers. */
  beside?: 'payWays' | 'ads' = undefined
  wallet: Wallet
  chosenPayWay?: number = undefined
  /** The own accounts; nothing until they have come. */
  accounts?: readonly QVOtcUserAccount[] = undefined
  accountsAre: 'loading' | 'failed' | 'here' = 'here'
  chosenAccount?: QVOtcUserAccount = undefined

  constructor(readonly props: OrderFormProps) {
    super()
    this.ad = props.ad
    this.isMoney = props.isMoney ?? true
    this.amount.text = props.amount ?? ''
    this.wallet = props.wallet ?? '0'
  }

  override initState(): void {
    payWays.loadFor(this)
    void otcSession().requestMerchantInfo()
    if (this.sells) {
      void this.loadAccounts()
      follow(this, () => [otcSession().assets])
    }
    // Back leaves what lies beside the form first, and what is typed stays.
    askBeforeLeaving(() => {
      const stays = !!this.beside
      this.beside = undefined
      return stays
    })
  }

  get sells(): boolean {
    return isSale(this.ad)
  }

  // The amount and its limits.

  get unit(): string {
    return this.isMoney ? this.ad.moneyUnit : this.ad.amountUnit
  }
  get decimals(): number {
    return this.isMoney ? this.props.pair.totalMoneyPrecision : this.props.pair.numberBixDian
  }
  /** What the user has of the coin; nothing while nobody knows. */
  get balance(): string | undefined {
    const { numberBixDian } = this.props.pair
    const { balances, balanceOf } = otcSession()
    return balances && (substring(balanceOf(this.ad.amountUnit), numberBixDian) ?? (0).toFixed(numberBixDian))
  }
  get minLimit(): string {
    return (this.isMoney ? this.ad.minMoney : this.ad.minAmount) || '0.0'
  }
  /** A seller can't sell more than there is. */
  get maxLimit(): string {
    const { ad, balance, isMoney } = this
    const most = (isMoney ? ad.maxMoney2 : ad.maxAmount) || '0.0'
    if (!this.sells || balance === undefined) return most
    const own = isMoney ? actuallyMoneyFromTradeCoinAmount(balance, ad.price, this.decimals) : balance
    return greaterThanDecStr(own, most) ? most : own
  }
  get isTooLittle(): boolean {
    return greaterThanDecStr(this.minLimit, this.amount.text)
  }
  get isTooMuch(): boolean {
    return greaterThanDecStr(this.amount.text, this.maxLimit)
  }
  /** What the amount comes to, in the other unit. */
  get total(): string {
    const { ad, amount } = this
    const { pair } = this.props
    return this.isMoney
      ? tradeCoinAmountFromMoney(amount.text, ad.price, pair.numberBixDian)
      : actuallyMoneyFromTradeCoinAmount(amount.text, ad.price, pair.totalMoneyPrecision)
  }
  get totalUnit(): string {
    return this.isMoney ? this.ad.amountUnit : this.ad.moneyUnit
  }
  get hint(): string {
    const { firstBuyTradeMaxMoney: most } = this.props.pair
    if (!this.sells && most && !otcSession().user?.firstTradeTime)
      return localized('home.first_buy_trade_max_money', { '${money}': signOf(this.ad.moneyUnit) + most })
    return localized(`home.input_${this.sells ? 'sell' : 'buy'}_${this.isMoney ? 'money' : 'amount'}`)
  }

  turn(): void {
    this.isMoney = !this.isMoney
    this.amount.text = ''
  }

  // How the money goes. What is picked here without the user is always something that the offer takes.

  /** Those that the offer takes, as far as they are known. */
  get payWays(): readonly number[] {
    return payWaysOf(this.ad).filter((type) => payWayOf(type))
  }
  private get wantedPayWay(): number | undefined {
    return this.props.payWay ?? otcFilter.payWay
  }
  /** What a purchase is paid with. */
  get payWay(): number | undefined {
    return this.chosenPayWay ?? this.payWays.find((type) => type === this.wantedPayWay) ?? this.payWays[0]
  }
  /** Where the money of a sale goes. */
  get account(): QVOtcUserAccount | undefined {
    const taken = payWaysOf(this.ad)
    const fitting = this.accounts?.filter(({ type }) => taken.includes(type))
    return this.chosenAccount ?? fitting?.find(({ type }) => type === this.wantedPayWay) ?? fitting?.[0]
  }

  /** Asks several times before it says that it has failed; only the last one shows why. */
  async loadAccounts(attempts = 3): Promise<void> {
    this.accountsAre = 'loading'
    for (let left = attempts; left > 0; left--) {
      const accounts = await this.askAccounts({ showErrorToast: left === 1 })
      if (!accounts) continue
      this.accounts = accounts
      this.accountsAre = 'here'
      return
    }
    this.accountsAre = 'failed'
  }

  private async askAccounts(options: { showErrorToast: boolean }) {
    const user = otcSession().user ?? (await otcSession().requestMerchantInfo(options))
    if (!user) return
    return isAuthMerchant(user) ? getMerchantAccounts(options) : getAccounts(options)
  }

  // Another offer in place of this one.

  /** The amount that another offer takes in place of the one typed; nothing when it takes that. */
  amountFor(ad: QVOtcAdItem): string | undefined {
    const { text } = this.amount
    const [least, most] = this.isMoney ? [ad.minMoney, ad.maxMoney2] : [ad.minAmount, ad.maxAmount]
    if (!text) return
    if (greaterThanDecStr(least, text)) return least
    return greaterThanDecStr(text, most) ? most : undefined
  }
  takesPayWay(ad: QVOtcAdItem): boolean {
    const type = (this.sells && this.account?.type) || this.payWay
    return !ad.payWay || (type !== undefined && payWaysOf(ad).includes(type))
  }

  /** Turns to another offer. What the user has chosen stays, as far as that offer takes it. */
  chooseAd(ad: QVOtcAdItem): void {
    const [amount, keeps] = [this.amountFor(ad), this.takesPayWay(ad)]
    this.chosenAccount = keeps ? this.account : undefined
    this.chosenPayWay = keeps ? this.payWay : undefined
    if (amount !== undefined) this.amount.text = amount
    this.ad = ad
  }

  /** Something that the order needs is still on its way. */
  get isLoading(): boolean {
    return this.sells ? this.accountsAre === 'loading' : !payWays.items.length
  }

  /** What is wrong with the form, or '' when it can be sent. */
  get problem(): string {
    const kind = this.isMoney ? 'money' : 'amount'
    if (this.sells && !this.account) return localized('tips.unbind_payment_method_tips')
    if (this.isTooMuch) return `${localized(`advertising.limit_max_${kind}`)} ${this.maxLimit} ${this.unit}`
    if (this.isTooLittle) return `${localized(`advertising.limit_min_${kind}`)} ${this.minLimit} ${this.unit}`
    return ''
  }

  /** The order as the exchange wants it. */
  get params(): Record<string, string> {
    const { ad } = this
    return {
      isBuy: this.sells ? '2' : '1',
      adId: String(ad.id),
      price: StringUtil.doubleText(ad.price),
      amount: StringUtil.doubleText(Number(this.amount.text)),
      amountType: this.isMoney ? '2' : '1',
      orderChannel: String(this.props.channel ?? 0),
      ...(this.sells
        ? { reAccountId: String(this.account?.id) }
        : { payWay: String(this.payWay ?? -1), buyAcctType: this.wallet }),
    }
  }
}
