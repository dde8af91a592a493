import { observer } from 'mobx-react-lite'
import { now } from 'platform/now'
import { copy } from 'qv_common/utils/copy'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import type { ReactNode } from 'react'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import type { QVOtcPayWay } from '../../calls/accounts'
import {
  cancelled,
  deadlineOf,
  hasPayee,
  type QVOtcOrderDetail,
  sideOf,
  waitReceive,
} from '../../model/QVOtcOrderDetail'
import type { QVOtcUser } from '../../model/QVOtcUser'
import type { QVOtcUserAccount } from '../../model/QVOtcUserAccount'
import { openMerchantInfoPage } from '../../openPages'
import { payWayName } from '../../stores/QVOtcPayWayStore'
import { OTCAvatar } from '../../widgets/OTCAvatar'
import { PayWayIcon } from '../../widgets/PayWayIcon'
import { QVCollectionInfoCard } from './QVCollectionInfoCard'

const Arrow = images['icon_arrow_right_gray.png']

interface Props {
  order: QVOtcOrderDetail
  /** The one with whom the user trades. */
  other?: QVOtcUser
  account?: QVOtcUserAccount
  payWay?: QVOtcPayWay
  /** What the order's page says of its status. */
  status: string
}

interface FactProps {
  label: string
  onTap?: () => void
  children: ReactNode
}

const Fact = observer(({ label, onTap, children }: FactProps) => {
  const look = 'flex min-h-36 min-w-0 items-center gap-8 rounded-4 bg-dark03 px-12 py-6 text-right'
  return (
    <div className="flex items-center justify-between gap-12 py-6 text-14">
      <span className="shrink-0 text-gray02">{label}</span>
      {onTap ? (
        <button
          type="button"
          className={`relative after:absolute after:-inset-y-6 after:inset-x-0 ${look}`}
          onClick={onTap}
        >
          {children}
        </button>
      ) : (
        <span className={look}>{children}</span>
      )}
    </div>
  )
})

/** All about an order, as it stood when the page was opened. */
export const OTCOrderDetailExtensionPage = observer(({ order, other, account, payWay, status }: Props) => {
  const { isMerchant } = sideOf(order)
  const { moneyUnit, amountUnit } = order
  const copyFact = (text: string) => copy(text, localized('system.copySuccess'))
  return (
    <CommonPage title={localized('order.order_details')} useLargeTitle={false}>
      <Fact label={localized('appeal.order_id')} onTap={() => copyFact(String(order.id))}>
        {order.id}
      </Fact>
      <Other order={order} other={other} label={localized(isMerchant ? 'order.customer' : 'order.service_provider')} />
      <Fact label={localized('order.state')}>{status}</Fact>
      <Fact label={localized('order.time')}>{order.orderTimeShow}</Fact>
      <Fact label={`${localized('order.price')}(${moneyUnit}/${amountUnit})`}>{order.price}</Fact>
      <Fact label={`${localized('order.total_price')}(${moneyUnit})`} onTap={() => copyFact(order.money)}>
        {order.money}
      </Fact>
      <Fact label={`${localized('order.total_quantity')}(${amountUnit})`}>{order.amount}</Fact>
      {account && (
        <Fact label={localized('order.collection_account')}>
          <PayWayIcon type={payWay?.accountType} className="size-18" />
          {payWayName(payWay)}
        </Fact>
      )}
      <div className="mt-12">
        <Payee order={order} account={account} payWay={payWay} />
      </div>
    </CommonPage>
  )
})

const Payee = observer(({ order, ...payee }: Pick<Props, 'order' | 'account' | 'payWay'>) => {
  const remaining = order.status === waitReceive ? (deadlineOf(order) ?? 0) - now(100) : 0
  return <QVCollectionInfoCard order={order} {...payee} remaining={remaining} />
})

/** Who receives money must know from whom: their legal name comes first. */
const Other = observer(({ order, other, label }: Pick<Props, 'order' | 'other'> & { label: string }) => {
  const { isPayer, other: party } = sideOf(order)
  const { userId } = party
  const showsName = !isPayer && hasPayee(order) && order.status !== cancelled
  const nickName = other?.nickName ?? ''
  return (
    <Fact label={label} onTap={() => userId !== undefined && openMerchantInfoPage({ userId })}>
      <OTCAvatar name={nickName} url={other?.headUrl} className="size-28 text-14" />
      <span className="min-w-0 truncate">
        {showsName && (
          <>
            {party.realName || localized('order.un_real_name')}
            <span className="mx-8 text-gray02">|</span>
          </>
        )}
        {nickName}
      </span>
      <Arrow className="size-16 shrink-0 text-gray02" />
    </Fact>
  )
})
