import { asText, asTextOrEmpty, or, record, recordsOf, text, textOrEmpty } from 'platform/read'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { QVCommonHintAction, QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { askSecurity, type SecurityProofs } from 'qv_common/mixin/askSecurity'
import { isSetGoogleAuth } from 'qv_common/model/QVUserInfo'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { BasePageState } from 'qv_common/navigator/BasePageState'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { General } from 'qv_common/network/General'
import { moveMoney } from 'qv_common/network/moveMoney'
import { withErrors, withLoading } from 'qv_common/network/withLoading'
import { NumUtil } from 'qv_common/utils/NumUtil'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { TextController } from 'qv_common/widgets/TextController'
import { closeWithAccount } from '../../actions/closeWithAccount'
import { localized } from '../../assets/localized'
import { PLNetwork } from '../../calls/PLNetwork'
import { idsOfSent, type Sending } from '../../calls/sentPackets'
import { CouponRedPacketModel } from '../../model/CouponRedPacketModel'
import { numberOf } from '../../model/RedPacketRule'
import type { RedPacketRecordInfo } from '../../model/records'
import { openCouponList } from '../../openPages'
import { Delivery, look } from './Delivery'
import { hasFundPassword } from './fundPassword'

/** The chat with the receiver, as the chat engine names it. */
export const CouponPlace = record({
  chaterId: textOrEmpty,
  /** "3" gives a bonus, "4" a credit for fees. */
  redPacketType: or(text, '0'),
  /** The receiver in the exchange. */
  receiveKUserId: or(text, '0'),
  senderUid: or(text, '0'),
})
type CouponPlace = ReturnType<typeof CouponPlace>

/** What the chat tells of the packet; it goes on to the engine as it is. */
const Message = record({
  redEnvelopeId: asTextOrEmpty,
  redPacketDesc: asTextOrEmpty,
  redPacketType: asTextOrEmpty,
  toUserUid: asTextOrEmpty,
  fingerPrint: asTextOrEmpty,
  expireTime: asTextOrEmpty,
})
type Message = ReturnType<typeof Message>

/** What the engine shows of the packet besides. */
interface About extends Record<string, string> {
  currency: string
  selfGrabAmount: string
}

const complain = (text: string) => CommonToast.show(text, { toastType: 'failed' })

export class CouponRedPacketSendState extends BasePageState {
  readonly routeName = 'CouponRedPacketSend'
  readonly amount = new TextController()
  readonly greeting = new TextController()
  coupons: readonly CouponRedPacketModel[] = []
  coupon?: CouponRedPacketModel = undefined
  /** What the amount's display says. */
  amountShown = ''
  private readonly delivery = new Delivery(this)

  constructor(readonly place: CouponPlace) {
    super()
  }

  override initState(): void {
    closeWithAccount(this)
    this.delivery.guard()
    void this.askWhetherReferred()
    void this.loadCoupons()
  }

  get isBonus(): boolean {
    return this.place.redPacketType === '3'
  }
  private get couponType(): string {
    return this.isBonus ? '1' : '2'
  }

  /** Whoever was invited by somebody else does not become the sender's referral: the sender may want to leave. */
  private async askWhetherReferred(): Promise<void> {
    const params = { receiveUserId: this.place.receiveKUserId }
    const reply = await General.ask(
      'agent2',
      'getRecommendStatus',
      params,
      record({ status: asTextOrEmpty }),
      withErrors,
    )
    if (!reply || reply.status === '0') return
    void QVCommonHintDialog.showWithIcon(localized('str_packet_recommend_status_hint'), {
      actionList: [
        QVCommonHintAction.cancel({
          onTap: (close) => {
            close()
            QVNavigator.pop()
          },
        }),
        QVCommonHintAction.sure(commonLocalized('confirm')),
      ],
    })
  }

  private async loadCoupons(shown = withErrors): Promise<void> {
    const params = { couponType: this.couponType }
    const coupons = await General.ask('coupon', 'couponCurrency', params, recordsOf(CouponRedPacketModel), shown)
    if (!coupons) return
    this.coupons = coupons
    this.coupon = coupons.find(({ name }) => name === this.coupon?.name) ?? coupons[0]
  }

  readonly chooseCoupon = async (): Promise<void> => {
    this.coupon = (await openCouponList({ coupons: this.coupons })) ?? this.coupon
  }

  readonly edit = (): void => {
    this.amountShown = this.amount.text || '0.0'
  }

  get balanceTip(): string {
    const isAbove = NumUtil.greaterThanDecStr(numberOf(this.amount.text), numberOf(this.coupon?.amount ?? ''))
    return isAbove ? localized('send_balance_hint') : ''
  }

  readonly send = async (): Promise<void> => {
    if (await this.delivery.finishLast()) return
    if (this.balanceTip) return complain(this.balanceTip)
    if (numberOf(this.amount.text) === '0') return complain(localized('pls_input_amount'))
    if (!(await hasFundPassword())) return
    if (!isSetGoogleAuth(QVUserInfoManager.sharedInstance.user)) return complain(localized('请先认证google'))
    if (!(await this.delivery.wantsAnother())) return
    const before = await withLoading(true, idsOfSent)
    if (!before) return complain(commonLocalized('network_connect_fail'))
    // The last one may have come to light during the question.
    if (await this.delivery.finishLast()) return
    const proof = await askSecurity('1100', { needDynamic: false })
    if (proof) await this.delivery.pay(() => this.#pay(proof, before))
  }

  async #pay({ safePwd, googleCode }: SecurityProofs, before: Sending['before']): Promise<void> {
    const gift = { amount: this.amount.text, currencyName: this.coupon?.name ?? '' }
    const message = this.greeting.text || localized('best_wishes')
    const params = {
      ...gift,
      message,
      receiveUserId: this.place.receiveKUserId,
      couponType: this.couponType,
      safePassword: safePwd,
      googleCode,
    }
    let orderId: string | undefined
    await moveMoney('coupon', 'sendCoupon', params, {
      read: (data) => {
        orderId = record({ orderId: asText })(data).orderId
      },
      find: () => {
        const type = this.isBonus ? '3' : '4'
        return this.delivery.lose({ amount: gift.amount, coin: gift.currencyName, greeting: message, before, type })
      },
      look,
    })
    if (orderId === undefined) return this.loadCoupons({})
    const about = { currency: gift.currencyName, selfGrabAmount: gift.amount }
    const order = { ...about, orderId, redPacketDesc: message }
    await this.delivery.go(() => this.#tellChat(order, about))
  }

  deliverFound({ redEnvelopeId, type }: RedPacketRecordInfo, lost: Sending): Promise<void> {
    return this.#putIntoChat(
      { currency: lost.coin, selfGrabAmount: lost.amount },
      {
        redEnvelopeId,
        redPacketDesc: lost.greeting,
        redPacketType: type,
        toUserUid: this.place.chaterId,
        fingerPrint: '',
        expireTime: '',
      },
    )
  }

  /** The coupon is given. The chat has to know of it, and then its window. */
  async #tellChat(order: object, about: About): Promise<void> {
    const { chaterId, senderUid, redPacketType } = this.place
    const params = { senderUid, toUid: chaterId, redPacketType, ...order }
    await this.#putIntoChat(about, await PLNetwork.post(13, 12, params, Message, { showLoading: false }))
  }

  #putIntoChat(about: About, message: Message): Promise<void> {
    const { chaterId, senderUid } = this.place
    CommonToast.show('红包发送成功')
    return this.delivery.putIntoChat({ chaterId, chaterType: '1', ownerUid: senderUid, ...about, ...message })
  }
}
