import { reaction } from 'mobx'
import { now } from 'platform/now'
import { PageState } from 'platform/PageState'
import { record } from 'platform/read'
import { every } from 'platform/timer'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { askBeforeLeaving } from 'qv_common/navigator/QVNavigator'
import { General, QVNetworkError } from 'qv_common/network/General'
import { localized } from '../common/localized'
import { cancelled, deadlineOf, hasPayee, isLive, QVOtcOrderDetail, sideOf, waitPay } from '../model/QVOtcOrderDetail'
import { MerchantReply, type QVOtcUser } from '../model/QVOtcUser'
import { AccountsReply, type QVOtcUserAccount } from '../model/QVOtcUserAccount'
import { payWayOf, payWays } from '../store/QVOtcPayWayStore'
import { ask } from '../utils/alerts'
import { maskedName } from '../utils/OTCFormatter'
import { OTCNetworkUtils } from '../utils/OTCNetworkUtils'
import { showPaymentTips } from './component/PaymentTipsView'
import { orderTexts } from './orderTexts'

const Reply = record({ otcOrderDetail: QVOtcOrderDetail })

/** One order, followed as long as something may happen to it. */
export class OtcOrderDetailPageState extends PageState {
  order?: QVOtcOrderDetail = undefined
  /** Who trades with the user. */
  other?: QVOtcUser = undefined
  /** Where the money goes. */
  account?: QVOtcUserAccount = undefined
  /** The last request brought nothing; with the words of a refusal. */
  failed: boolean | string = false
  /** The user has done something, and the order has not been seen since. */
  isBusy = false
  #asked = 0
  #answered = 0
  /** The first request that tells what became of the user's last step. */
  #news = 0
  #knowsAccount = false

  constructor(
    readonly orderId: number,
    private readonly close: () => void,
  ) {
    super()
  }

  get side() {
    return this.order && sideOf(this.order)
  }
  get texts() {
    return orderTexts(this.order, this.isTimeOut)
  }
  /** How the money goes; nothing as long as that is open. */
  get payWay() {
    return this.order && hasPayee(this.order) ? payWayOf(this.account?.type) : undefined
  }

  /** What is left until the deadline of the order's status, in milliseconds. */
  get remaining(): number {
    const end = this.order && deadlineOf(this.order)
    return end === undefined ? 0 : Math.max(0, end - now(100))
  }
  get isTimeOut(): boolean {
    return this.remaining === 0
  }

  /** The legal name of who pays: a merchant compares it with the sender of the money. */
  get buyerName(): string {
    const { order, side } = this
    if (!order || !side?.isMerchant || !hasPayee(order) || order.status === cancelled) return ''
    const name = side.isPayer ? maskedName(order.merchantRealName) : order.orderRealName
    return `(${name || localized('order.un_real_name')})`
  }

  private get isPayingCustomer(): boolean {
    return this.order?.status === waitPay && !!this.side?.isPayer && !this.side.isMerchant
  }

  override initState(): void {
    const user = QVUserInfoManager.sharedInstance
    void payWays.load()
    this.whileVisible(
      () => [user.isLogin && (!this.order || isLive(this.order)) ? user.session : undefined],
      (session) => (session ? every(5000, this.load) : undefined),
    )
    // The exchange acts at the deadline.
    this.whileVisible(
      () => [this.order && deadlineOf(this.order)],
      (deadline = 0) => {
        const left = deadline - Date.now()
        if (left <= 0) return
        const timer = setTimeout(this.load, left + 1000)
        return () => clearTimeout(timer)
      },
    )
    // Who signs in next sees nothing of it unless the exchange shows it to them, too.
    this.own(
      reaction(
        () => user.session,
        () => {
          this.order = this.other = this.account = undefined
          this.#knowsAccount = false
        },
      ),
    )
    this.own(
      reaction(
        () => this.order?.status,
        () => void this.followStatus(),
      ),
    )
    askBeforeLeaving(() => {
      if (this.isPayingCustomer) void this.askWhetherPaid()
      return this.isPayingCustomer
    })
  }

  /** Loads the order anew: every 5 seconds, and after each step of the user's. */
  readonly load = async (): Promise<void> => {
    if (!this.mounted) return
    this.#asked++
    const asked = this.#asked
    const orderId = String(this.orderId)
    const { session } = QVUserInfoManager.sharedInstance
    const reply = await OTCNetworkUtils.request('getOtcOrderDetail', { orderId }, Reply).catch(General.handleError)
    if (session !== QVUserInfoManager.sharedInstance.session) return
    if (reply instanceof QVNetworkError) {
      this.failed = (reply.code !== '900001' && reply.message) || true
      return
    }
    // An answer that was overtaken tells of the past.
    if (asked < this.#answered) return
    const { otcOrderDetail: order } = reply.data
    this.#answered = asked
    if (asked >= this.#news) this.isBusy = false
    if (order.status !== this.order?.status) this.order = order
    else void this.loadMissing(order)
  }

  /**
   * One step of the user's at a time. Without an answer it may have been done all the same, so the next one has to wait
   * until the order has come anew.
   */
  async act(step: () => Promise<unknown>): Promise<void> {
    if (this.isBusy) return
    this.isBusy = true
    this.#news = Number.POSITIVE_INFINITY
    try {
      await step()
    } finally {
      this.#news = this.#asked + 1
      await this.load()
    }
  }

  private async followStatus(): Promise<void> {
    const { order, side } = this
    if (!order || !side) return
    if (hasPayee(order)) void this.loadAccount()
    if (!this.other) void this.loadOther(String(side.other.userId))
    if (!this.isPayingCustomer) return
    await this.untilFullyVisible()
    if (this.mounted && this.visible && this.isPayingCustomer) void showPaymentTips()
  }

  /** Nobody can pay without the account, so what failed is asked for again. */
  private async loadMissing(order: QVOtcOrderDetail): Promise<void> {
    const quiet = { showErrorToast: false }
    if (hasPayee(order) && !this.#knowsAccount) void this.loadAccount(quiet)
    if (!this.other) void this.loadOther(String(sideOf(order).other.userId), quiet)
    await payWays.load()
  }

  private async loadAccount(options = {}): Promise<void> {
    const orderId = String(this.orderId)
    const reply = await OTCNetworkUtils.ask('getOtcUserAccountByOrder', { orderId }, AccountsReply, options)
    this.#knowsAccount ||= !!reply
    this.account = reply?.userAccount[0] ?? this.account
  }

  private async loadOther(merchantUserId: string, options = {}): Promise<void> {
    const reply = await OTCNetworkUtils.ask('getMerchantInfo', { merchantUserId }, MerchantReply, options)
    this.other = reply?.merchantInfo ?? this.other
  }

  /** Who leaves now may have paid without saying so. */
  private async askWhetherPaid(): Promise<void> {
    const stays = await ask(
      localized('confirm.confirm_payment_dialog_content'),
      localized('confirm.confirm_payment_dialog_button_think'),
      localized('confirm.confirm_payment_dialog_button_leave'),
    )
    if (stays === false) this.close()
  }
}
