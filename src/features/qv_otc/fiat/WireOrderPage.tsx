import { format } from 'date-fns/format'
import { observer } from 'mobx-react-lite'
import { copyText } from 'platform/clipboard'
import { PageState, page } from 'platform/PageState'
import { every } from 'platform/timer'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { CommonStatusView, LoadingView } from 'qv_common/widgets/CommonStatusView'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { images } from '../assets/images'
import { localized } from '../common/localized'
import { Line } from '../component/Line'
import { OTCFrame } from '../component/OTCFrame'
import { OTCNetworkUtils } from '../utils/OTCNetworkUtils'
import { QVOtcC2cOrderDetailModel, wireStatus } from './WireOrder'

const Copy = images['icon_copy.png']

export const timeOf = (time?: number): string => (time ? format(time, 'yyyy.MM.dd HH:mm:ss') : '')

class WireOrderState extends PageState {
  order?: QVOtcC2cOrderDetailModel = undefined
  failed = false

  constructor(private readonly orderId: number) {
    super()
  }

  override initState(): void {
    this.whileVisible(
      () => [!this.order || this.order.status === 1],
      (isOpen) => (isOpen ? every(30_000, this.load) : undefined),
    )
  }

  readonly load = async (): Promise<void> => {
    this.failed = false
    const reply = await OTCNetworkUtils.ask('getC2cOrder', { orderId: String(this.orderId) }, QVOtcC2cOrderDetailModel)
    this.order = reply ?? this.order
    this.failed = !reply
  }
}

/** One purchase by wire: where the dollars go, and what must stand in the transfer. */
export const WireOrderPage = page(
  ({ orderId }: { orderId: number }) => new WireOrderState(orderId),
  ({ order, failed, load }) => {
    if (!order)
      return <OTCFrame>{failed ? <CommonStatusView status="networkError" onRetry={load} /> : <LoadingView />}</OTCFrame>
    const { receiveUserInfo: person, receiveBankInfo: bank, money = '', amount = '' } = order
    const { name, tips } = wireStatus(order)
    const realName = QVUserInfoManager.sharedInstance.user.realName ?? ''
    return (
      <OTCFrame title={localized(name)}>
        <p className="text-gray02">{localized(`credit_card_recharge.${tips}`, { '${name}': realName })}</p>
        <CopyLine label="transfer_amount" value={String(money)} unit="USD" />
        <Heading name="beneficiary" />
        <CopyLine label="beneficiary_name" value={person?.receiveName} />
        <CopyLine label="beneficiary_address" value={person?.receiveAddr} />
        <CopyLine label="account_number" value={person?.receiveAccount} />
        <Heading name="beneficiary_bank" />
        <CopyLine label="beneficiary_bank_name" value={bank?.receiveBankName} />
        <CopyLine label="aba" value={bank?.receiveBankABA} />
        <CopyLine label="swift_code" value={bank?.receiveBankSWFT} />
        <Heading name="reference_field" />
        <CopyLine label="reference_field" value={order.remark} />
        <p className="text-12 text-red">{localized('credit_card_recharge.must_be_filled_in')}</p>
        <Heading name="notice" />
        <p className="whitespace-pre-line text-12 text-gray02">{localized('credit_card_recharge.notice_content')}</p>
        <Line label={localized('credit_card_recharge.amount')}>{amount} USDT</Line>
        <Line label={localized('credit_card_recharge.time')}>{timeOf(order.orderTime)}</Line>
        <Line label={localized('credit_card_recharge.order_id')}>{order.id}</Line>
      </OTCFrame>
    )
  },
)

const Heading = observer(({ name }: { name: 'beneficiary' | 'beneficiary_bank' | 'reference_field' | 'notice' }) => (
  <h2 className="mt-12 font-medium">{localized(`credit_card_recharge.${name}`)}</h2>
))

type Label =
  | ['transfer_amount', 'beneficiary_name', 'beneficiary_address', 'account_number'][number]
  | ['beneficiary_bank_name', 'aba', 'swift_code', 'reference_field'][number]

/** A tap copies the value, without its unit: it goes into a bank's form. */
const CopyLine = observer(({ label, value = '', unit = '' }: { label: Label; value?: string; unit?: string }) => {
  const copy = async () => {
    await copyText(value)
    CommonToast.show(localized('system.copySuccess'))
  }
  return (
    <button
      type="button"
      className="flex min-h-44 items-center gap-10 rounded-4 bg-dark03 px-12 py-8 text-left"
      onClick={copy}
    >
      <span className="shrink-0 text-gray02">{localized(`credit_card_recharge.${label}`)}</span>
      <span className="ml-auto min-w-0 break-words text-right">
        {value} {unit}
      </span>
      <Copy className="size-16 shrink-0 text-gray02" />
    </button>
  )
})
