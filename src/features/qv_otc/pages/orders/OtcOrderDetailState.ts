import { reaction } from 'mobx'
import { now } from 'platform/now'
import { PageState } from 'platform/PageState'
import type { Id } from 'platform/read'
import { every } from 'platform/timer'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { askBeforeLeaving } from 'qv_common/navigator/QVNavigator'
import { General, QVNetworkError } from 'qv_common/network/General'
import { moneyMoves } from 'qv_common/network/moneyMoves'
import { Newest } from 'qv_common/utils/Newest'
import { ask } from '../../actions/alerts'
import { localized } from '../../assets/localized'
import { getAccountsOfOrder } from '../../calls/accounts'
import { getOrder } from '../../calls/orders'
import { getMerchant } from '../../calls/people'
import { maskedName } from '../../model/OTCFormatter'
import {
  cancelled,
  deadlineOf,
  hasPayee,
  isLive,
  type QVOtcOrderDetail,
  sideOf,
  waitPay,
} from '../../model/QVOtcOrderDetail'
import type { QVOtcUser } from '../../model/QVOtcUser'
import type { QVOtcUserAccount } from '../../model/QVOtcUserAccount'
import { payWayOf, payWays } from '../../stores/QVOtcPayWayStore'
import { orderTexts } from './orderTexts'
import { showPaymentTips } from './PaymentTipsView'

const sessionNow = () => QVUserInfoManager.sharedInstance.session

/** One order, followed as long as something may happen to it. */
export class OtcOrderDetailPageState extends PageState {
  order?: QVOtcOrderDetail = undefined
  /** Who trades with the user. */
  other?: QVOtcUser = undefined
  /** Where the money goes. */
  account?: QVOtcUserAccount = undefined
  /** It was asked for, and has not come. */
  lacksAccount = false
  /** The last request brought nothing; with the words of a refusal. */
  failed: boolean | string = false
  /** A step of the user's that runs, or that is over while the order has not been seen since. */
  private step?: 'runs' | 'over' = undefined
  readonly #newest = new Newest()

  constructor(
    readonly orderId: Id,
    private readonly close: () => void,
  ) {
    super()
  }

  get isBusy(): boolean {
    return !!this.step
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
    payWays.loadFor(this)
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
    // The page may have been closed and opened anew while a step was running.
    this.own(
      reaction(
        () => moneyMoves.count,
        () => {
          if (this.step !== 'runs') void this.lookAgain()
        },
      ),
    )
    // Who signs in next sees nothing of it unless the exchange shows it to them, too.
    this.own(
      reaction(
        () => user.session,
        () => {
          this.order = this.other = this.account = undefined
          this.lacksAccount = false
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
    const counts = this.#newest.ask()
    const session = sessionNow()
    const order = await getOrder(this.orderId).catch(General.handleError)
    if (session !== sessionNow()) return
    if (order instanceof QVNetworkError) {
      this.failed = order.isUnanswered || order.message
      return
    }
    if (!counts()) return
    if (this.step === 'over') this.step = undefined
    if (order.status !== this.order?.status) this.order = order
    else this.loadMissing(order)
  }

  /**
   * One step of the user's at a time. Without an answer it may have been done all the same, so the next one has to wait
   * until the order has come anew.
   */
  async act(step: () => Promise<unknown>): Promise<void> {
    if (this.step) return
    this.step = 'runs'
    try {
      await step()
    } finally {
      await this.lookAgain()
    }
  }

  private lookAgain(): Promise<void> {
    this.#newest.change()
    this.step = 'over'
    return this.load()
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

  /** Nobody can pay without the account, so it is asked for until it is there. */
  private loadMissing(order: QVOtcOrderDetail): void {
    const quiet = { showErrorToast: false }
    if (hasPayee(order) && !this.account) void this.loadAccount(quiet)
    if (!this.other) void this.loadOther(String(sideOf(order).other.userId), quiet)
  }

  private async loadAccount(options = {}): Promise<void> {
    const session = sessionNow()
    const accounts = await getAccountsOfOrder(this.orderId, options)
    if (session !== sessionNow()) return
    this.account = accounts?.[0] ?? this.account
    this.lacksAccount = !this.account
  }

  private async loadOther(merchantUserId: string, options = {}): Promise<void> {
    const session = sessionNow()
    const reply = await getMerchant(merchantUserId, options)
    if (session === sessionNow()) this.other = reply?.merchantInfo ?? this.other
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
