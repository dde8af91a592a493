import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import type { Id } from 'platform/read'
import { copy } from 'qv_common/utils/copy'
import { follow } from 'qv_common/utils/follow'
import { Loaded } from 'qv_common/utils/Loaded'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { LoadedView } from 'qv_common/widgets/CommonStateView'
import type { ReactNode } from 'react'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { getWireOrder, type QVOtcC2cOrderDetailModel } from '../../calls/fiat'
import { requestUserDetail } from '../../calls/people'
import { OTCFormatter } from '../../model/OTCFormatter'
import { wireStatus } from './WireOrder'

const Copy = images['icon_copy.png']

export const timeOf = ({ orderTime }: QVOtcC2cOrderDetailModel): string =>
  orderTime ? OTCFormatter.formatTimestamp(orderTime) : ''

class WireOrderState extends PageState {
  readonly order: Loaded<QVOtcC2cOrderDetailModel>
  private readonly user = new Loaded(() => requestUserDetail({ showErrorToast: false }))

  constructor(orderId: Id) {
    super()
    this.order = new Loaded(() => getWireOrder(orderId))
  }

  override initState(): void {
    follow(this, () => [this.order, this.user])
  }

  /** From whose account the money has to come. */
  get realName(): string {
    return this.user.value?.realName || '--'
  }
}

/** One purchase by wire: where the dollars go, and what must stand in the transfer. */
export const WireOrderPage = page(
  ({ orderId }: { orderId: Id }) => new WireOrderState(orderId),
  ({ order, realName }) => {
    const title = order.value && wireStatus(order.value).title
    return (
      <CommonPage
        title={title && localized(`credit_card_recharge.${title}`)}
        useLargeTitle={false}
        centerTitle
        className="gap-12 pt-8 text-14"
      >
        <LoadedView of={order}>{(order) => <Facts order={order} realName={realName} />}</LoadedView>
      </CommonPage>
    )
  },
)

const Facts = observer(({ order, realName }: { order: QVOtcC2cOrderDetailModel; realName: string }) => {
  const { receiveUserInfo: person, receiveBankInfo: bank, money = '', amount = '', id } = order
  return (
    <>
      <p className="text-pretty text-gray02">
        <TopTip order={order} realName={realName} />
      </p>
      <Section>
        <CopyLine label="transfer_amount" value={`${money} USD`} toast="copy_amount" look="font-medium text-white01" />
      </Section>
      <Section title="beneficiary">
        <CopyLine label="beneficiary_name" value={person?.receiveName} toast="copy_beneficiary_name" />
        <CopyLine label="beneficiary_address" value={person?.receiveAddr} toast="copy_beneficiary_address" />
        <CopyLine label="account_number" value={person?.receiveAccount} toast="copy_account_number" />
      </Section>
      <Section title="beneficiary_bank">
        <CopyLine label="beneficiary_bank_name" value={bank?.receiveBankName} toast="copy_bank_name" />
        <CopyLine label="aba" value={bank?.receiveBankABA} toast="copy_aba" />
        <CopyLine label="swift_code" value={bank?.receiveBankSWFT} toast="copy_swift_code" />
      </Section>
      <Section>
        <CopyLine
          label="reference_field"
          value={order.remark}
          toast="copy_reference_field"
          look="font-medium text-red"
        />
      </Section>
      <p className="text-12 text-red">{localized('credit_card_recharge.must_be_filled_in')}</p>
      <div>
        <h2 className="pb-4 font-medium text-white01">{localized('credit_card_recharge.notice')}</h2>
        <p className="whitespace-pre-line text-pretty text-gray02">
          {localized('credit_card_recharge.notice_content')}
        </p>
      </div>
      <Section>
        <PlainLine label="amount_of_money">{money} USD</PlainLine>
        <PlainLine label="amount">{amount} USDT</PlainLine>
        <PlainLine label="time">{timeOf(order)}</PlainLine>
        <PlainLine label="order_id">{id}</PlainLine>
      </Section>
    </>
  )
})

const TopTip = observer(({ order, realName }: { order: QVOtcC2cOrderDetailModel; realName: string }) => {
  const { name } = wireStatus(order)
  if (name !== 'processing')
    return localized(`credit_card_recharge.${name === 'finished' ? 'finished_tips' : 'cancelled_not_transfer_tips'}`)
  return (
    <>
      {localized('credit_card_recharge.processing_tips_one')}
      <span className="text-red">{realName}</span>
      {localized('credit_card_recharge.processing_tips_two')}
    </>
  )
})

const Section = observer(({ title, children }: { title?: 'beneficiary' | 'beneficiary_bank'; children: ReactNode }) => (
  <section className="rounded-4 bg-dark03 px-12 py-4">
    {title && <h2 className="pt-8 font-medium text-white01">{localized(`credit_card_recharge.${title}`)}</h2>}
    {children}
  </section>
))

type Name<Key> = Key extends `credit_card_recharge.${infer Name}` ? Name : never
type Text = Name<Parameters<typeof localized>[0]>

/** A tap copies the value as it stands there. */
const CopyLine = observer((props: { label: Text; value?: string; toast: Text; look?: string }) => {
  const { label, value = '', toast, look = 'text-gray02' } = props
  return (
    <button
      type="button"
      className="flex min-h-44 w-full items-center gap-10 py-8 text-left pressed:opacity-60"
      onClick={() => copy(value, localized(`credit_card_recharge.${toast}`))}
    >
      <span className={`shrink-0 ${look}`}>{localized(`credit_card_recharge.${label}`)}</span>
      <span className="ml-auto line-clamp-3 min-w-0 break-words text-right text-white01">{value}</span>
      <Copy className="size-16 shrink-0 text-gray02" />
    </button>
  )
})

export const PlainLine = observer(({ label, children }: { label: Text; children: ReactNode }) => (
  <span className="flex w-full justify-between gap-12 py-4 text-14 text-gray02">
    {localized(`credit_card_recharge.${label}`)}
    <span className="min-w-0 break-words text-right font-medium text-white01">{children}</span>
  </span>
))
