import { PageState } from 'platform/PageState'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { askSecurity } from 'qv_common/mixin/askSecurity'
import {
  checkWithdrawalValidationIsEnabledMixin,
  openJumpToVerifyDialogMixin,
} from 'qv_common/mixin/CommonWithdrawValidationMixin'
import { General } from 'qv_common/network/General'
import { moveMoney, type Outcome } from 'qv_common/network/moveMoney'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { TextController } from 'qv_common/widgets/TextController'
import { localized } from '../../../common/localized'
import { requestSpotCurrencyList } from '../../../model/CoinBalance'
import { type CoinInfoItem, requestCoinInfo, type WithdrawAddress, type WithdrawCoin } from '../../../model/withdrawal'
import { ChosenChain } from './ChosenChain'

export class FinanceWithdrawalState extends PageState {
  readonly address = new TextController({ check: (text) => (text.trim() ? '' : localized('请输入提现地址')) })
  readonly amount = new TextController({ check: () => this.amountError })
  info?: CoinInfoItem = undefined
  available?: string = undefined
  /** Missing while a coin with networks has none chosen. */
  chosen?: ChosenChain = undefined
  saved?: WithdrawAddress = undefined
  isSending = false

  constructor(readonly coin: string) {
    super()
  }

  override initState(): void {
    void this.load()
    if (!checkWithdrawalValidationIsEnabledMixin()) openJumpToVerifyDialogMixin(2)
  }

  async load(): Promise<void> {
    await Promise.all([
      requestCoinInfo(this.coin).then((info) => {
        this.info = info
        if (info && !info.withdrawCoins?.length) this.chooseChain()
      }),
      this.loadBalance(),
    ])
  }

  private async loadBalance(): Promise<void> {
    const coins = await requestSpotCurrencyList()
    this.available = coins?.find(({ currencyType }) => currencyType === this.coin)?.available ?? this.available
  }

  chooseChain(chain?: WithdrawCoin): void {
    if (this.chosen && this.chosen.chain === chain) return
    this.chosen = new ChosenChain(this.coin, chain)
    void this.chosen.load()
  }

  chooseAddress(saved: WithdrawAddress): void {
    const { address, blockChain } = saved
    this.saved = saved
    this.address.text = address
    this.address.tips = ''
    const chain = this.info?.withdrawCoins?.find(({ fatherFundsType }) => fatherFundsType === blockChain)
    if (chain) this.chooseChain(chain)
  }

  /** The greater one of the coin's minimum and the fee. */
  get minAmount(): string {
    const [minimum, fee] = [this.info?.minCash ?? '0', this.chosen?.fee?.counterFee ?? '0']
    return StringUtil.filterZero(StringUtil.greaterThanDecStr(minimum, fee) ? minimum : fee)
  }

  /** What is wrong with the amount, or ''. */
  get amountError(): string {
    const amount = this.amount.text.trim()
    if (!StringUtil.isNum(amount)) return localized('请输入数量')
    if (StringUtil.greaterThanDecStr(amount, this.available ?? '0')) return localized('余额不足')
    if (StringUtil.isZero(amount) || StringUtil.greaterThanDecStr(this.minAmount, amount))
      return `${localized('不能小于最小提现数量')} ${this.minAmount} ${this.coin}`
    return ''
  }

  get canSubmit(): boolean {
    return !!this.chosen && !this.isSending && this.address.isValid && !this.amountError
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
    const [address, cashAmount] = [this.address.text.trim(), this.amount.text.trim()]
    const blockChain = chosen?.chain && String(chosen.chain.fatherFundsType)
    const place = { currencyType: coin, ...(blockChain && { blockChain }) }
    const options = { showLoading: true, showErrorToast: true }
    const isGood = await General.ask('vip', 'checkWithdrawAddress', { ...place, address }, () => true, options)
    if (!isGood || !this.mounted) return
    const fee = await chosen?.load()
    if (!fee) {
      CommonToast.show(commonLocalized('network_connect_fail'))
      return
    }
    const proofs = await askSecurity('1099', { isWithdraw: true, sendCodeCurrency: coin })
    if (!proofs || !this.mounted) return
    const order = { ...place, cashAmount, receiveAddress: address, isInnerTransfer: '1', feeInfoId: fee.id }
    const outcome = await moveMoney('vip', 'withdraw', { ...order, ...proofs }, { saysDone: false })
    if (outcome === 'done') this.amount.text = ''
    void this.loadBalance()
    return outcome
  }
}
