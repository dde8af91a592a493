import { channel } from 'platform/channels'
import { PageState } from 'platform/PageState'
import { listOf, oneOf, or, record, text, truth } from 'platform/read'
import { askSecurity, type SecurityProofs } from 'qv_common/mixin/askSecurity'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { EncryptUtils } from 'qv_common/network/EncryptUtils'
import { withLoading } from 'qv_common/network/withLoading'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { TextController } from 'qv_common/widgets/TextController'
import { localized } from '../common/localized'
import { PLNetwork } from '../common/network/PLNetwork'
import { CoinInfo, minUnitString } from '../model/CoinInfo'
import { type Packet, RedPacketRule } from '../utils/RedPacketRule'

/** The chat that a packet goes into, as the chat engine names it. */
export const ChatPlace = record({
  chaterId: or(text, ''),
  /** 0 a group, 1 one person, 2 somebody who is no friend. */
  chaterType: or(oneOf(0, 1, 2), 0),
  groupMemberCount: or(text, '1'),
  isMultiple: or(truth, false),
})
type ChatPlace = ReturnType<typeof ChatPlace>

const Sent = record({ redEnvelopeId: text, redPacketDesc: text, fingerPrint: or(text, '') })

/** The proof besides the password: a code that was sent comes before the authenticator's. */
function proofOf({ dynamicCode, googleCode }: SecurityProofs) {
  if (dynamicCode) return { captchaType: '2', captcha: dynamicCode }
  return googleCode ? { captchaType: '1', captcha: googleCode } : { captchaType: '', captcha: '' }
}

const complain = (error: Error) => CommonToast.show(error.message)

export class RedPacketState extends PageState {
  readonly amount = new TextController()
  readonly count = new TextController()
  readonly greeting = new TextController()
  coins: readonly CoinInfo[] = []
  coin?: CoinInfo = undefined
  /** A packet that is paid for, but not in its chat yet. */
  private sent?: ReturnType<typeof Sent> = undefined

  constructor(readonly place: ChatPlace) {
    super()
  }

  override initState(): void {
    PLNetwork.post(12, 11, {}, record({ datas: listOf(CoinInfo) }), { showLoading: false }).then(({ datas }) => {
      this.coins = datas
      this.coin = datas[0]
    }, complain)
  }

  get isRandom(): boolean {
    return this.place.chaterType === 0
  }

  get packet(): Packet {
    return { type: this.isRandom ? 'random' : 'fixed', amount: this.amount.text, count: this.count.text }
  }

  /** Under the amount, once something was typed. */
  get balanceTip(): string {
    return this.coin && this.amount.text ? RedPacketRule.balance(this.packet, this.coin) : ''
  }
  get countTip(): string {
    return this.coin && this.count.text ? RedPacketRule.count(this.packet, this.coin) : ''
  }

  /** Why the packet cannot be sent as it is. */
  get hindrance(): string {
    if (!this.coin || !Number(this.amount.text)) return localized('pls_input_amount')
    if (RedPacketRule.validatePacket(this.packet, this.coin)) return ''
    return RedPacketRule.balance(this.packet, this.coin) || RedPacketRule.count(this.packet, this.coin)
  }

  readonly send = async (): Promise<void> => {
    if (this.sent) return this.#putIntoChat(this.sent)
    const { hindrance, coin } = this
    if (hindrance || !coin) return CommonToast.show(hindrance)
    if (QVUserInfoManager.sharedInstance.user.isHadSecurePassword !== '1')
      return CommonToast.show(localized('set_passwd_before_redpacket_send'))
    const asked = { amount: this.amount.text, coinId: coin.currencyTypeId }
    const check = await PLNetwork.post(12, 12, asked, record({ needCheck: or(truth, false) })).catch(() => undefined)
    const proof = check && (await askSecurity('1100', { needDynamic: check.needCheck, needGoogle: check.needCheck }))
    if (proof) await withLoading(true, () => this.#send(coin, proof)).catch(complain)
  }

  async #send(coin: CoinInfo, proof: SecurityProofs): Promise<void> {
    const { isRandom, place, amount } = this
    const isGroup = place.chaterType === 0
    const params = {
      type: isRandom ? '1' : '0',
      transPassword: await EncryptUtils.encrypt(proof.safePwd),
      redPacketDesc: this.greeting.text || localized('best_wishes'),
      currency: coin.name,
      count: isRandom ? this.count.text : '',
      totalAmount: amount.text,
      singleAmount: isRandom ? '' : amount.text,
      toGroupId: isGroup ? place.chaterId : '',
      toUserUid: isGroup ? '' : place.chaterId,
      singleRedMinAmount: minUnitString(coin),
      currencyTypeId: coin.currencyTypeId,
      redPacketType: place.isMultiple ? '2' : '0',
      multiple: '2',
      ...proofOf(proof),
    }
    this.sent = await PLNetwork.post(12, 7, params, Sent, { showLoading: false })
    await this.#putIntoChat(this.sent)
  }

  /** The chat's window may be another one, so this one closes when the message is there. */
  async #putIntoChat(sent: ReturnType<typeof Sent>): Promise<void> {
    const { chaterId, chaterType } = this.place
    const message = { chaterId, chaterType: String(chaterType), ...sent }
    await channel('com.mirn.parley').invoke('addRedPacketMessage', message)
    QVNavigator.pop()
  }
}
