import { PageState } from 'platform/PageState'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { askSecurity } from 'qv_common/mixin/askSecurity'
import {
  checkWithdrawalValidationIsEnabledMixin,
  openJumpToVerifyDialogMixin,
} from 'qv_common/mixin/CommonWithdrawValidationMixin'
import { General } from 'qv_common/network/General'
import { moveMoney, type Outcome } from 'qv_common/network/moveMoney'
import { withErrors } from 'qv_common/network/withLoading'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { TextController } from 'qv_common/widgets/TextController'
import { localized } from '../../../common/localized'
import { CoinBalance, requestSpotCurrencyList } from '../../../model/CoinBalance'
import { requestAddressKinds, requestElementTips, requestGetPopConfig } from '../../../model/deposit'
import { type CoinInfoItem, requestCoinInfo, type WithdrawAddress, type WithdrawCoin } from '../../../model/withdrawal'
import { tellNotice } from '../../../utils/tellNotice'
import { openMoneyRecords } from '../../openPages'
import { ChosenChain } from './ChosenChain'

const orZero = (text = '') => (StringUtil.isNum(text) ? text : '0')

export class FinanceWithdrawalState extends PageState {
  readonly address = new TextController({ check: (text) => (text.trim() ? '' : localized('请输入提现地址')) })
  readonly amount = new TextController({ check: () => this.amountError })
  info?: CoinInfoItem = undefined
  failed = false
  available?: string = undefined
  /** Missing while a coin with networks has none chosen. */
  chosen?: ChosenChain = undefined
  saved?: WithdrawAddress = undefined
  /** What the exchange has to say about withdrawals of the coin, each a line of the notes. */
  tips: readonly string[] = []
  isSending = false

  constructor(readonly coin: string) {
    super()
  }

  override initState(): void {
    void this.load()
    void this.loadTips()
    if (!checkWithdrawalValidationIsEnabledMixin()) openJumpToVerifyDialogMixin(2)
  }

  readonly load = async (): Promise<void> => {
    this.failed = false
    const balance = this.loadBalance()
    const info = await requestCoinInfo(this.coin)
    this.info = info
    if (info && !info.withdrawCoins?.length) this.chooseChain()
    else this.matchChain()
    await balance
    this.failed = !info || this.available === undefined
  }

  private async loadTips(): Promise<void> {
    const inner = requestElementTips(this.coin, 'isInnerTransfer')
    // Who can't withdraw yet is told about that alone.
    const canWithdraw = checkWithdrawalValidationIsEnabledMixin()
    const popup = canWithdraw ? await requestGetPopConfig(this.coin, false) : undefined
    if (popup?.notice && this.mounted) void tellNotice(popup.notice)
    this.tips = [popup?.tips, await inner].filter((line) => !!line) as string[]
  }

  private async loadBalance(): Promise<void> {
    const coins = await requestSpotCurrencyList()
    if (!coins) return
    const own = coins.find(({ currencyType }) => currencyType === this.coin)
    this.available = own ? CoinBalance.availableStr(own) : '0.00'
    if (this.amount.text) this.amount.validate()
  }

  chooseChain(chain?: WithdrawCoin): void {
    if (this.chosen && this.chosen.chain === chain) return
    const chosen = new ChosenChain(this.coin, chain)
    this.chosen = chosen
    // The fee is the least that may be withdrawn there.
    void chosen.load().then(() => {
      if (this.chosen === chosen && this.amount.text) this.amount.validate()
    })
  }

  /** An address that was taken away takes its network along. */
  readonly leaveAddress = (): void => {
    if (!this.address.text.trim() && this.info?.withdrawCoins?.length) this.chosen = undefined
  }

  /** Takes a scanned address. Coins with one account for all add a memo to it: account_memo. */
  async take(text: string): Promise<void> {
    const kinds = await requestAddressKinds(this.coin)
    const [account = '', memo] = text.split('_')
    if (!kinds) CommonToast.show(commonLocalized('network_connect_fail'))
    else if (kinds.includes('address') && memo !== undefined) CommonToast.show(localized('非法地址，请重试！'))
    else {
      this.address.text = account
      this.address.tips = ''
      if (memo) void tellNotice(localized('MEMO不会随提现发送', { $memo: memo }))
    }
  }

  chooseAddress(saved: WithdrawAddress): void {
    this.saved = saved
    this.address.text = saved.address
    this.address.tips = ''
    this.matchChain()
  }

  /** A saved address knows its network, which may be known later than the address. */
  private matchChain(): void {
    const chain = this.info?.withdrawCoins?.find(({ fatherFundsType }) => fatherFundsType === this.saved?.blockChain)
    if (chain) this.chooseChain(chain)
  }

  /** The greater one of the coin's minimum and the fee. */
  get minAmount(): string {
    const [minimum, fee] = [orZero(this.info?.minCash), orZero(this.chosen?.fee?.counterFee)]
    const least = StringUtil.greaterThanDecStr(minimum, fee) ? minimum : fee
    return least.includes('.') ? StringUtil.doubleText(StringUtil.filterZero(least)) : least
  }

  /** What is wrong with the amount, or ''. */
  get amountError(): string {
    const amount = this.amount.text.trim()
    if (!StringUtil.isNum(amount)) return localized('请输入数量')
    // An unknown balance is no small one.
    if (this.available !== undefined && StringUtil.greaterThanDecStr(amount, this.available))
      return localized('余额不足')
    if (StringUtil.isZero(amount) || StringUtil.greaterThanDecStr(this.minAmount, amount))
      return `${localized('不能小于最小提现数量')} ${this.minAmount} ${this.coin}`
    return ''
  }

  /** What leaves, as the page shows it and the exchange expects it: with every digit that was typed. */
  get actualAccount(): string {
    return this.amountError ? '0.00' : StringUtil.doubleText(this.amount.text.trim())
  }

  get canSubmit(): boolean {
    const isKnown = !!this.chosen && this.available !== undefined
    return isKnown && !this.isSending && this.address.isValid && !this.amountError
  }

  async submit(): Promise<Outcome | undefined> {
    if (!this.canSubmit) return
    this.isSending = true
    try {
      return await this.send()
    } finally {
      this.isSending = false
    }
  }

  private async send(): Promise<Outcome | undefined> {
    const { chosen, coin } = this
    // What stands here when the button was tapped is sent, and nothing that changes while the user proves who they are.
    const [address, cashAmount] = [this.address.text.trim(), this.actualAccount]
    const blockChain = chosen?.chain && String(chosen.chain.fatherFundsType)
    const place = { currencyType: coin, ...(blockChain && { blockChain }) }
    const isGood = await General.ask('vip', 'checkWithdrawAddress', { ...place, address }, () => true, withErrors)
    if (!isGood || !this.mounted) return
    const fee = await chosen?.load()
    if (!fee) {
      CommonToast.show(commonLocalized('network_connect_fail'))
      return
    }
    // A fee that has only now become known may be more than what was typed.
    if (StringUtil.greaterThanDecStr(this.minAmount, cashAmount)) {
      this.amount.validate()
      return
    }
    const proofs = await askSecurity('1099', { isWithdraw: true, sendCodeCurrency: coin })
    if (!proofs || !this.mounted) return
    const order = { ...place, cashAmount, receiveAddress: address, isInnerTransfer: '1', feeInfoId: fee.id }
    const outcome = await moveMoney(
      'vip',
      'withdraw',
      { ...order, ...proofs },
      {
        saysDone: false,
        refusalDuration: 4000,
        look: { title: localized('View_Records'), open: () => openMoneyRecords({ coin, type: 'withdrawal' }) },
      },
    )
    if (outcome === 'done') this.amount.text = ''
    void this.loadBalance()
    return outcome
  }
}
