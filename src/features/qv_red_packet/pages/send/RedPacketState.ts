import { PageState } from 'platform/PageState'
import { oneOf, or, record, recordsOf, text, textOrEmpty, truth } from 'platform/read'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { askSecurity, type SecurityProofs } from 'qv_common/mixin/askSecurity'
import { isSetGoogleAuth } from 'qv_common/model/QVUserInfo'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { EncryptUtils } from 'qv_common/network/EncryptUtils'
import { sayUnknown } from 'qv_common/network/moveMoney'
import { withLoading } from 'qv_common/network/withLoading'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { TextController } from 'qv_common/widgets/TextController'
import { closeWithAccount } from '../../actions/closeWithAccount'
import { localized } from '../../assets/localized'
import { PLNetwork, type PLNetworkError } from '../../calls/PLNetwork'
import { idsOfSent, type Sending } from '../../calls/sentPackets'
import { CoinInfo, minUnitString } from '../../model/CoinInfo'
import { countOf, numberOf, type PacketInfo, RedPacketRule } from '../../model/RedPacketRule'
import type { RedPacketRecordInfo } from '../../model/records'
import { openCoinList } from '../../openPages'
import { Delivery, look } from './Delivery'
import { hasFundPassword } from './fundPassword'

/** The chat that a packet goes into, as the chat engine names it. */
export const ChatPlace = record({
  chaterId: textOrEmpty,
  /** 0 a group, 1 one person, 2 somebody who is no friend. */
  chaterType: or(oneOf(0, 1, 2), 0),
  groupMemberCount: or(text, '1'),
  isMultiple: or(truth, false),
})
type ChatPlace = ReturnType<typeof ChatPlace>

const Sent = record({ redEnvelopeId: text, redPacketDesc: textOrEmpty, fingerPrint: textOrEmpty })
type Sent = ReturnType<typeof Sent>

/** The proof besides the password: a code that was sent comes before the authenticator's. */
function proofOf({ dynamicCode, googleCode }: SecurityProofs) {
  if (dynamicCode) return { captchaType: '2', captcha: dynamicCode }
  return googleCode ? { captchaType: '1', captcha: googleCode } : { captchaType: '', captcha: '' }
}

const complain = (error: Error) => CommonToast.show(error.message)

export class RedPacketState extends PageState {
  readonly amount = new TextController()
  readonly count = new TextController()
  readonly multiple = new TextController()
  readonly greeting = new TextController()
  coin?: CoinInfo = undefined
  /** Something was typed, so what is wrong is said. */
  isEdited = false
  private readonly delivery = new Delivery(this)

  constructor(readonly place: ChatPlace) {
    super()
    this.multiple.text = '2'
  }

  override initState(): void {
    closeWithAccount(this)
    this.delivery.guard()
    void this.loadCoin()
  }

  /** Begins with the first coin that the user has. False when it can't be known, which is said. */
  private loadCoin({ showLoading = false } = {}): Promise<boolean> {
    return PLNetwork.post(11, 12, {}, record({ datas: recordsOf(CoinInfo) }), { showLoading }).then(
      ({ datas }) => {
        this.coin = datas.find(({ name }) => name === this.coin?.name) ?? this.coin ?? datas[0]
        return true
      },
      (error) => {
        complain(error)
        return false
      },
    )
  }

  get packet(): PacketInfo {
    return { type: this.place.chaterType === 0 ? 'random' : 'fixed', amount: this.amount.text, count: this.count.text }
  }
  get isRandom(): boolean {
    return this.packet.type === 'random'
  }

  get balanceTip(): string {
    return this.isEdited && this.coin ? RedPacketRule.tipsValidateRedPacketBalance(this.packet, this.coin) : ''
  }
  get amountTip(): string {
    if (!this.isEdited || !this.coin || !this.isRandom) return ''
    return RedPacketRule.tipsValidateRedPacketAmount(this.packet, this.coin)
  }
  get multipleTip(): string {
    return RedPacketRule.tipsValidateRedPacketMutiple(this.multiple.text)
  }

  readonly edit = (): void => {
    this.isEdited = true
  }

  readonly chooseCoin = async (): Promise<void> => {
    this.coin = (await openCoinList()) ?? this.coin
  }

  /** The first thing that is missing or wrong. */
  get #hindrance(): string {
    if (this.balanceTip || this.amountTip) return this.balanceTip || this.amountTip
    if (numberOf(this.amount.text) === '0') return localized('pls_input_amount')
    if (this.isRandom && countOf(this.count.text) <= 0) return localized('pls_input_number')
    return this.multipleTip
  }

  readonly send = async (): Promise<void> => {
    if (await this.delivery.finishLast()) return
    if (!this.coin && !this.#hindrance && !(await this.loadCoin({ showLoading: true }))) return
    const { coin, packet } = this
    // Who has no coin at all has no balance either.
    if (!coin || !RedPacketRule.validatePacket(packet, coin))
      return CommonToast.show(this.#hindrance || localized('send_balance_hint'))
    if (!(await hasFundPassword()) || !(await this.delivery.wantsAnother())) return
    const { amount } = packet
    const [check, before] = await withLoading(true, () =>
      Promise.all([
        PLNetwork.post(12, 12, { amount, coinId: coin.currencyTypeId }, record({ needCheck: or(truth, false) }), {
          showLoading: false,
        }).catch(() => undefined),
        idsOfSent(),
      ]),
    )
    if (!check || !before) return CommonToast.show(commonLocalized('network_connect_fail'))
    // The last one may have come to light during the question.
    if (await this.delivery.finishLast()) return
    const hasGoogle = isSetGoogleAuth(QVUserInfoManager.sharedInstance.user)
    const proof = await askSecurity('1100', {
      needDynamic: check.needCheck && !hasGoogle,
      needGoogle: check.needCheck && hasGoogle,
    })
    if (!proof) return
    const greeting = this.greeting.text || localized('best_wishes')
    await this.delivery.pay(() => this.#pay(coin, proof, { amount, coin: coin.name, greeting, before }))
  }

  async #pay(coin: CoinInfo, proof: SecurityProofs, sending: Sending): Promise<void> {
    const { isRandom, place } = this
    const isGroup = place.chaterType === 0
    // What encrypts it may have to be loaded first.
    const transPassword = await EncryptUtils.encrypt(proof.safePwd).catch(() => undefined)
    if (!transPassword) return CommonToast.show(commonLocalized('network_connect_fail'))
    const params = {
      type: isRandom ? '1' : '0',
      transPassword,
      redPacketDesc: sending.greeting,
      currency: coin.name,
      count: isRandom ? this.count.text : '',
      totalAmount: sending.amount,
      singleAmount: isRandom ? '' : sending.amount,
      toGroupId: isGroup ? place.chaterId : '',
      toUserUid: isGroup ? '' : place.chaterId,
      singleRedMinAmount: minUnitString(coin),
      currencyTypeId: coin.currencyTypeId,
      redPacketType: place.isMultiple ? '2' : '0',
      multiple: this.multiple.text,
      ...proofOf(proof),
    }
    try {
      await this.#deliver(await PLNetwork.post(7, 12, params, Sent, { showLoading: false }))
    } catch (error) {
      // It has closed with its user's session.
      if (!this.mounted) return
      if (!(error as PLNetworkError).mayBeDone) return complain(error as Error)
      if (await this.delivery.lose(sending)) return
      sayUnknown(look)
      // An old balance would invite a second payment. The page waits for nothing more, and looks for the packet again.
      void this.loadCoin()
    }
  }

  deliverFound({ redEnvelopeId }: RedPacketRecordInfo, { greeting }: Sending): Promise<void> {
    return this.#deliver({ redEnvelopeId, redPacketDesc: greeting, fingerPrint: '' })
  }

  #deliver(sent: Sent): Promise<void> {
    const { chaterId, chaterType } = this.place
    return this.delivery.putIntoChat({ chaterId, chaterType: String(chaterType), ...sent })
  }
}
