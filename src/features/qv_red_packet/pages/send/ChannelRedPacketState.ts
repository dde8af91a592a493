import { now } from 'platform/now'
import { asText, asTextOrEmpty, record, text, textOrEmpty } from 'platform/read'
import { wait } from 'platform/timer'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { askSecurity, type SecurityProofs } from 'qv_common/mixin/askSecurity'
import { sameUser } from 'qv_common/model/currentUser'
import { isSetGoogleAuth } from 'qv_common/model/QVUserInfo'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { BasePageState } from 'qv_common/navigator/BasePageState'
import { askBeforeLeaving, stillHere } from 'qv_common/navigator/QVNavigator'
import { moveMoney } from 'qv_common/network/moveMoney'
import { withLoading } from 'qv_common/network/withLoading'
import { follow } from 'qv_common/utils/follow'
import { Balance } from 'qv_common/utils/Loaded'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { TextController } from 'qv_common/widgets/TextController'
import type { QVFinance } from 'qv_finance/QVFinance'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { localized } from '../../assets/localized'
import { askAgain, findMade, sentLately } from '../../calls/channelPackets'
import { countOf, numberOf, type PacketInfo, RedPacketRule } from '../../model/RedPacketRule'
import { openChannelRecords } from '../../openPages'
import { lastPacket, type ScannedPacket } from '../../stores/lastPacket'
import { hasFundPassword } from './fundPassword'
import { showRedPacket } from './ShareRedPacketView'

/** What the wallet says of the coin picked. The first one comes without its decimals: only whole amounts fit then. */
const Picked = record({
  coinName: text,
  model: record({ available: asTextOrEmpty, unitDecimal: asTextOrEmpty }),
})
const Made = record({ rpId: asText, packetEndTime: asTextOrEmpty, recommendCode: textOrEmpty })

type Made = ReturnType<typeof Made>

const day = 86_400_000

/** What the lost answer would have said, if all of it can be had: nobody takes a share without the sender's invitation. */
async function findAnswer(before: ReturnType<typeof sentLately>): Promise<Made | undefined> {
  const found = await findMade(await before)
  if (!found) return
  const recommendCode = await askAgain(() => QVUserInfoManager.sharedInstance.getInvitations().catch(() => ''))
  if (recommendCode) return { rpId: found.rpId, recommendCode, packetEndTime: String(Number(found.createTime) + day) }
}

const finance = () => QVModuleService.use<QVFinance>('qv_finance')

/** What can be put into a packet. */
class PacketCoin {
  readonly unitDecimal: string
  readonly balance: Balance<string>

  constructor(
    readonly name: string,
    { unitDecimal = '', available }: Partial<ReturnType<typeof Picked>['model']> = {},
  ) {
    this.unitDecimal = unitDecimal
    this.balance = new Balance(async () => (await finance()?.getSpotCurrencyInfo([name]))?.[name]?.available, available)
  }
}

export class ChannelRedPacketState extends BasePageState {
  readonly routeName = 'ChannelRedPacketState'
  readonly amount = new TextController()
  readonly count = new TextController()
  readonly greeting = new TextController()
  type: PacketInfo['type'] = 'random'
  private coin = new PacketCoin('DQ')
  /** Something was typed, so what is wrong is said. */
  private isEdited = false

  override initState(): void {
    follow(this, () => [this.coin.balance])
  }

  /** The packet that was paid last, until it ends. */
  get last(): ScannedPacket | undefined {
    const { packet } = lastPacket()
    return packet && now() < packet.endTime ? packet : undefined
  }

  get packet(): PacketInfo {
    return { type: this.type, amount: this.amount.text, count: this.count.text }
  }

  readonly check = (): void => {
    this.isEdited = true
  }

  get coinName(): string {
    return this.coin.name
  }
  /** Nothing while the balance is not known. */
  get model(): ReturnType<typeof Picked>['model'] | undefined {
    const { unitDecimal, balance } = this.coin
    return balance.value === undefined ? undefined : { unitDecimal, available: balance.value }
  }
  private get known() {
    return this.model && { ...this.model, name: this.coinName }
  }
  get balanceTip(): string {
    return this.isEdited && this.known ? RedPacketRule.tipsValidateRedPacketBalance(this.packet, this.known) : ''
  }
  get amountTip(): string {
    if (!this.isEdited || !this.known || this.type === 'fixed') return ''
    return RedPacketRule.tipsValidateRedPacketAmount(this.packet, this.known)
  }
  private get isValid(): boolean {
    return !!this.known && RedPacketRule.validatePacket(this.packet, this.known)
  }

  readonly chooseCoin = async (): Promise<void> => {
    const picked = await QVModuleService.pages<QVFinance>('qv_finance')?.spotSearch()
    if (!picked) return
    const { coinName, model } = Picked(picked)
    if (coinName !== this.coinName) this.coin = new PacketCoin(coinName, model)
  }

  get #hindrance(): string {
    if (this.balanceTip || this.amountTip) return this.balanceTip || this.amountTip
    if (numberOf(this.amount.text) === '0') return localized('pls_input_amount')
    return countOf(this.count.text) > 0 ? '' : localized('pls_input_number')
  }

  readonly send = async (): Promise<void> => {
    // Only the balance is missing.
    if (!this.isValid && !this.#hindrance) await withLoading(true, this.coin.balance.load)
    if (!this.isValid) {
      const reason = this.#hindrance || commonLocalized('network_connect_fail')
      return CommonToast.show(reason, { toastType: 'failed' })
    }
    if (!(await hasFundPassword())) return
    const hasGoogle = isSetGoogleAuth(QVUserInfoManager.sharedInstance.user)
    const before = sentLately()
    const proof = await askSecurity('1100', { needDynamic: !hasGoogle, needGoogle: hasGoogle })
    if (proof) await this.#pay(proof, before)
  }

  /** Without an answer it looks for a packet that was not there before. */
  async #pay(
    { safePwd, dynamicCode, googleCode }: SecurityProofs,
    before: ReturnType<typeof sentLately>,
  ): Promise<void> {
    const { packet } = this
    const isRandom = packet.type === 'random'
    const params = {
      safePassword: safePwd,
      message: this.greeting.text || localized('best_wishes'),
      num: packet.count,
      type: isRandom ? '1' : '2',
      redpackType: '2',
      showCny: '0',
      totalAmount: isRandom ? packet.amount : '',
      singleAmount: isRandom ? '' : packet.amount,
      currencyTypeId: '',
      currencyName: this.coinName,
      googleCode: dynamicCode ? '' : googleCode,
      dynamicCode,
    }
    let made: Made | undefined
    const [isHere, isTheirs] = [stillHere(), sameUser()]
    const last = lastPacket()
    // Its poster opens nowhere else.
    const mayLeave = askBeforeLeaving(() => true)
    await moveMoney('vip', 'createRedPack', params, {
      read: (data) => {
        made = Made(data)
      },
      find: () =>
        withLoading(true, async () => {
          // The page can't be left meanwhile.
          made = (await Promise.race([findAnswer(before), wait(10_000)])) || undefined
          return !!made
        }),
      look: { title: localized('redpacket_record'), open: () => openChannelRecords({ isSent: true }) },
    })
    mayLeave()
    if (!made) return
    const { rpId, recommendCode, packetEndTime } = made
    last.packet = {
      rpId: recommendCode ? `${rpId}&recommendCode=${recommendCode}` : rpId,
      endTime: Number(packetEndTime) || Date.now() + day,
    }
    if (isHere() && isTheirs()) showRedPacket(last.packet)
  }
}
