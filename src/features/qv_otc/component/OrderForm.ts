import { PageState } from 'platform/PageState'
import { NumUtil } from 'qv_common/utils/NumUtil'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { TextController } from 'qv_common/widgets/TextController'
import { localized } from '../common/localized'
import { otcFilter } from '../home/QVOtcHomeFilterItem'
import type { QVOtcHomeTransPairs } from '../model/OtcMarkets'
import { isSale, payWaysOf, type QVOtcAdItem } from '../model/QVOtcAdItem'
import { isAuthMerchant } from '../model/QVOtcUser'
import { AccountsReply, type QVOtcUserAccount } from '../model/QVOtcUserAccount'
import { otcSession } from '../store/session'
import { OTCNetworkUtils } from '../utils/OTCNetworkUtils'

export interface OrderFormProps {
  ad: QVOtcAdItem
  pair: QVOtcHomeTransPairs
  /** What the user has chosen and typed already. */
  payWay?: number
  isMoney?: boolean
  amount?: string
  /** Offers that could take this one's place, itself among them. */
  others?: readonly QVOtcAdItem[]
  /** 1 for an order placed at once, 0 from the list of offers. */
  channel?: 0 | 1
}

/** An order as the user fills it in. The amount is money, or coins after a turn of the switch. */
export class OrderForm extends PageState {
  ad: QVOtcAdItem
  isMoney: boolean
  readonly amount = new TextController()
  /** What a purchase is paid with. */
  payWay?: number = undefined
  /** What is bought goes to the spot account, or to the futures account. */
  wallet: '0' | '1' = '0'
  /** The own accounts; nothing while they load. */
  accounts?: readonly QVOtcUserAccount[] = undefined
  accountsFailed = false
  chosenAccount?: QVOtcUserAccount = undefined

  constructor(readonly props: OrderFormProps) {
    super()
    this.ad = props.ad
    this.isMoney = props.isMoney ?? true
    this.amount.text = props.amount ?? ''
    this.payWay = this.wantedPayWay
  }

  override initState(): void {
    if (this.sells) void this.loadAccounts()
  }

  /** The pay way that the user looks for, if the offer takes it. */
  private get wantedPayWay(): number | undefined {
    const taken = payWaysOf(this.ad)
    const wanted = this.props.payWay ?? otcFilter.payWay
    return taken.find((type) => type === wanted) ?? taken[0]
  }

  /** Turns to another offer. An amount that it does not take becomes the nearest that it takes. */
  chooseAd(ad: QVOtcAdItem): void {
    this.ad = ad
    const { text } = this.amount
    if (text && StringUtil.greaterThanDecStr(this.minLimit, text)) this.amount.text = this.minLimit
    if (text && StringUtil.greaterThanDecStr(text, this.maxLimit)) this.amount.text = this.maxLimit
    if (!payWaysOf(ad).includes(this.payWay ?? -1)) this.payWay = this.wantedPayWay
    this.chosenAccount = undefined
  }

  get sells(): boolean {
    return isSale(this.ad)
  }
  get unit(): string {
    return this.isMoney ? this.ad.moneyUnit : this.ad.amountUnit
  }
  get decimals(): number {
    return this.isMoney ? this.props.pair.totalMoneyPrecision : this.props.pair.numberBixDian
  }
  get minLimit(): string {
    return (this.isMoney ? this.ad.minMoney : this.ad.minAmount) || '0'
  }
  /** A seller can't sell more than there is. */
  get maxLimit(): string {
    const { ad } = this
    const most = (this.isMoney ? ad.maxMoney2 : ad.maxAmount) || '0'
    if (!this.sells) return most
    const balance = otcSession().balanceOf(ad.amountUnit)
    const own = cut(this.isMoney ? StringUtil.multiplyDecStr(balance, ad.price) : balance, this.decimals)
    return NumUtil.lessThanDecStr(own, most) ? own : most
  }
  /** What the amount comes to, in the other unit. */
  get total(): string {
    const { ad } = this
    const { pair } = this.props
    const { text } = this.amount
    return this.isMoney
      ? cut(StringUtil.divideDecStr(text, ad.price), pair.numberBixDian)
      : cut(StringUtil.multiplyDecStr(text, ad.price), pair.totalMoneyPrecision)
  }
  get totalUnit(): string {
    return this.isMoney ? this.ad.amountUnit : this.ad.moneyUnit
  }

  /** Where the money of a sale goes: the account chosen, else the first whose pay way the offer takes. */
  get account(): QVOtcUserAccount | undefined {
    const taken = payWaysOf(this.ad)
    const fitting = this.accounts?.filter(({ type }) => taken.includes(type))
    return this.chosenAccount ?? fitting?.find(({ type }) => type === this.wantedPayWay) ?? fitting?.[0]
  }

  /** What is wrong with the form, or '' when it can be sent. */
  get problem(): string {
    const { text } = this.amount
    const kind = this.isMoney ? 'money' : 'amount'
    if (this.sells && !this.account) return localized('tips.unbind_payment_method_tips')
    if (StringUtil.greaterThanDecStr(text, this.maxLimit))
      return `${localized(`advertising.limit_max_${kind}`)} ${this.maxLimit} ${this.unit}`
    if (StringUtil.greaterThanDecStr(this.minLimit, text))
      return `${localized(`advertising.limit_min_${kind}`)} ${this.minLimit} ${this.unit}`
    return ''
  }

  turn(isMoney: boolean): void {
    this.isMoney = isMoney
    this.amount.text = ''
  }

  async loadAccounts(): Promise<void> {
    this.accountsFailed = false
    const user = otcSession().user ?? (await otcSession().requestMerchantInfo())
    const reply = await (user && isAuthMerchant(user)
      ? OTCNetworkUtils.ask('getOtcUserAccountByCurrency', { currency: 'ALL' }, AccountsReply)
      : OTCNetworkUtils.ask('getOtcUserAccount', {}, AccountsReply))
    this.accounts = reply?.userAccount ?? this.accounts
    this.accountsFailed = !reply
  }

  /** The order as the exchange wants it. */
  get params(): Record<string, string> {
    const { ad } = this
    return {
      isBuy: this.sells ? '2' : '1',
      adId: String(ad.id),
      price: StringUtil.doubleText(ad.price),
      amount: StringUtil.doubleText(this.amount.text),
      amountType: this.isMoney ? '2' : '1',
      orderChannel: String(this.props.channel ?? 0),
      ...(this.sells
        ? { reAccountId: String(this.account?.id) }
        : { payWay: String(this.payWay ?? -1), buyAcctType: this.wallet }),
    }
  }
}

const cut = (text: string, digits: number) => StringUtil.withDecimal(text, digits, { filterZero: true }) || '0'
