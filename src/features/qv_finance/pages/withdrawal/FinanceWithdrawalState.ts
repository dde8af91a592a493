import { reaction } from 'mobx'
import { PageState } from 'platform/PageState'
import { done } from 'platform/read'
import { untilDone } from 'platform/timer'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { askSecurity } from 'qv_common/mixin/askSecurity'
import {
  checkWithdrawalValidationIsEnabledMixin,
  openJumpToVerifyDialogMixin,
} from 'qv_common/mixin/CommonWithdrawValidationMixin'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { General } from 'qv_common/network/General'
import { moveMoney, type Outcome } from 'qv_common/network/moveMoney'
import { withErrors, withLoading } from 'qv_common/network/withLoading'
import { Attempt } from 'qv_common/utils/Attempt'
import { follow } from 'qv_common/utils/follow'
import { isSame } from 'qv_common/utils/isSame'
import { Balance } from 'qv_common/utils/Loaded'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { TextController } from 'qv_common/widgets/TextController'
import { tellNotice, tellNoticeOn } from '../../actions/tellNotice'
import { localized } from '../../assets/localized'
import { CoinBalance, requestUserAssets } from '../../calls/CoinBalance'
import { requestAddressKinds, requestElementTips, requestGetPopConfig } from '../../calls/deposit'
import {
  type CoinInfoItem,
  isWhiteMode,
  requestCoinInfo,
  requestWithdrawAddress,
  type WithdrawAddress,
  type WithdrawCoin,
} from '../../calls/withdrawal'
import { openMoneyRecords } from '../../openPages'
import { ChosenChain } from './ChosenChain'

const orZero = (text = '') => (StringUtil.isNum(text) ? text : '0')

export class FinanceWithdrawalState extends PageState {
  readonly address = new TextController({ check: (text) => (text.trim() ? '' : localized('请输入提现地址')) })
  readonly amount = new TextController({ check: () => this.amountError })
  info?: CoinInfoItem = undefined
  failed = false
  /** Missing while a coin with networks has none chosen. */
  chosen?: ChosenChain = undefined
  saved?: WithdrawAddress = undefined
  /** What the exchange has to say about withdrawals of the coin, each a line of the notes. */
  tips: readonly string[] = []
  readonly attempt = new Attempt()
  /** What an address of the coin consists of. */
  private kinds?: readonly string[] = undefined
  private readonly balance = new Balance(async () => {
    const coins = await requestUserAssets()
    const own = coins?.find(({ currencyType }) => isSame(currencyType, this.coin))
    return own ? CoinBalance.availableStr(own) : coins && '0.00'
  })

  constructor(readonly coin: string) {
    super()
  }

  override initState(): void {
    void this.load()
    follow(this, () => [this.balance])
    this.own(reaction(() => this.available, this.checkAmount))
    // Without them nothing would say that a memo is missing.
    this.whileVisible(
      () => [],
      () => untilDone(10_000, async () => !!(await this.loadKinds())),
    )
    void this.loadTips()
    this.own(reaction(isWhiteMode, this.keepWhite))
    if (!checkWithdrawalValidationIsEnabledMixin()) openJumpToVerifyDialogMixin(2)
  }

  readonly load = async (): Promise<void> => {
    this.failed = false
    const info = await requestCoinInfo(this.coin)
    this.info = info
    if (info && !info.withdrawCoins?.length) this.chooseChain()
    else this.matchChain()
    this.failed = !info
  }

  private async loadTips(): Promise<void> {
    const inner = requestElementTips(this.coin, 'isInnerTransfer')
    // Who can't withdraw yet is told about that alone.
    const canWithdraw = checkWithdrawalValidationIsEnabledMixin()
    const popup = canWithdraw ? await requestGetPopConfig(this.coin, false) : undefined
    if (popup?.notice) void tellNoticeOn(this, () => true, popup.notice)
    this.tips = [popup?.tips, await inner].filter((line) => !!line) as string[]
  }

  private readonly loadKinds = async (): Promise<readonly string[] | undefined> => {
    this.kinds ??= await requestAddressKinds(this.coin)
    return this.kinds
  }

  get available(): string | undefined {
    return this.balance.value
  }

  private readonly checkAmount = (): void => {
    if (this.amount.text) this.amount.validate()
  }

  chooseChain(chain?: WithdrawCoin): void {
    if (this.chosen && this.chosen.chain === chain) return
    const chosen = new ChosenChain(this.coin, chain)
    this.chosen = chosen
    // The fee is the least that may be withdrawn there.
    void chosen.load().then(() => {
      if (this.chosen === chosen) this.checkAmount()
    })
  }

  /** An address that was taken away takes its network along. */
  readonly leaveAddress = (): void => {
    if (!this.address.text.trim() && this.info?.withdrawCoins?.length) this.chosen = undefined
  }

  /** The white list may be switched on while an address stands here that isn't on it. */
  private readonly keepWhite = async (isWhite: boolean): Promise<void> => {
    const { saved, address } = this
    const { text } = address
    if (!isWhite || !text || (saved?.isWhite && saved.address === text)) return
    const addresses = await requestWithdrawAddress(this.coin)
    if (addresses?.some((one) => one.isWhite && one.address === text.trim())) return
    // Another one has been chosen meanwhile, or the list is off again.
    if (address.text !== text || !isWhiteMode()) return
    address.text = ''
    this.leaveAddress()
  }

  /** Takes a scanned address. Coins with one account for all add a memo to it: account_memo. */
  async take(text: string): Promise<void> {
    const before = this.address.text
    const kinds = this.kinds ?? (await withLoading(true, this.loadKinds))
    // Another address has been chosen or typed meanwhile.
    if (this.address.text !== before) return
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
    const { saved, address } = this
    if (saved?.address !== address.text) return
    const chain = this.info?.withdrawCoins?.find(({ fatherFundsType }) => fatherFundsType === saved.blockChain)
    if (chain) this.chooseChain(chain)
  }

  /** Only a saved address brings the memo along that addresses of the coin need, as account_memo, if it has one. */
  get lacksMemo(): boolean {
    const address = this.address.text.trim()
    const hasMemo = address === this.saved?.address && address.includes('_')
    return !!address && !hasMemo && !!this.kinds?.includes('accountMemo')
  }

  /** "--" while it is not known. It depends on the network, if the coin has any. */
  get fee(): string {
    const { info, chosen } = this
    return !chosen && info?.withdrawCoins?.length ? '0.00' : (chosen?.fee?.counterFee ?? '--')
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
    return isKnown && !this.attempt.isRunning && this.address.isValid && !this.amountError
  }

  async submit(): Promise<Outcome | undefined> {
    if (this.canSubmit) return this.attempt.run(() => this.send())
  }

  private async send(): Promise<Outcome | undefined> {
    const { chosen, coin } = this
    const isHere = stillHere()
    const { text } = this.amount
    // What stands here when the button was tapped is sent, and nothing that changes while the user proves who they are.
    const [address, cashAmount] = [this.address.text.trim(), this.actualAccount]
    const fee = chosen?.fee
    if (!fee) {
      // The user has to see it first, and the next tap goes on.
      await chosen?.load(withErrors)
      this.amount.validate()
      return
    }
    const blockChain = chosen.chain && String(chosen.chain.fatherFundsType)
    const place = { currencyType: coin, ...(blockChain && { blockChain }) }
    const isGood = await General.ask('vip', 'checkWithdrawAddress', { ...place, address }, done, withErrors)
    if (!isGood || !isHere()) return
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
    if (outcome === 'done' && this.amount.text === text) this.amount.text = ''
    return outcome
  }
}
