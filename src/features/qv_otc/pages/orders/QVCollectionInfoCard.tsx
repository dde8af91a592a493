import { observer } from 'mobx-react-lite'
import { copy } from 'qv_common/utils/copy'
import { CommonImage } from 'qv_common/widgets/CommonImage'
import type { ReactNode } from 'react'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import type { QVOtcPayWay } from '../../calls/accounts'
import { masked, maskedCard } from '../../model/OTCFormatter'
import { isLive, type QVOtcOrderDetail, sideOf, waitReceive } from '../../model/QVOtcOrderDetail'
import type { QVOtcUserAccount } from '../../model/QVOtcUserAccount'
import { openCollectionInfoDetails } from '../../openPages'
import { payWayName, payWayPicture } from '../../stores/QVOtcPayWayStore'
import { showPicture } from '../../widgets/showPicture'
import { WaitReceive } from './WaitReceive'

const Code = images['icon_qrcode_white.png']
const Arrow = images['icon_arrow_right_gray.png']

interface Props {
  order: QVOtcOrderDetail
  account?: QVOtcUserAccount
  payWay?: QVOtcPayWay
  /** The account was asked for, and has not come. */
  lacksAccount?: boolean
  /** Until the deadline, in milliseconds. */
  remaining: number
}

/** Where the money goes. While the order lives, a tap on a line copies it. */
export const QVCollectionInfoCard = observer(({ order, remaining, ...payee }: Props) => (
  <section
    className={`relative isolate flex flex-col overflow-hidden rounded-8 bg-[#2f3d54] text-label ${order.payNote ? 'min-h-280' : 'min-h-210'}`}
  >
    <CommonImage src={payWayPicture(payee.payWay, 'bg')} className="absolute inset-0 -z-1 size-full object-cover" />
    {order.status === waitReceive && remaining > 0 ? (
      <WaitReceive order={order} remaining={remaining} />
    ) : (
      <CollectionDetails order={order} {...payee} />
    )}
  </section>
))

type CopiedKey = Extract<Parameters<typeof localized>[0], `order.copy_complete${string}`>

interface LineProps {
  text: string
  toast: CopiedKey
  /** A finished order gives nothing away any more. */
  isMasked?: boolean
  className?: string
  children?: ReactNode
}

const Line = observer(({ text, toast, isMasked, className = '', children = text }: LineProps) =>
  text ? (
    <button
      type="button"
      disabled={isMasked}
      className={`relative block max-w-full break-words text-left after:absolute after:inset-x-0 after:-inset-y-6 ${className}`}
      onClick={() => copy(text, localized(toast))}
    >
      {children}
    </button>
  ) : undefined,
)

/** What stands on the card for a pay way: a bank with its branch, or a service with where it is used. */
function headOf(account?: QVOtcUserAccount, payWay?: QVOtcPayWay): [title: string, place: string] {
  if (!payWay || payWay.type === 1 || payWay.type === 2) return [account?.bankName ?? '', account?.address ?? '']
  const isChinese = account?.type === 2 || account?.type === 3
  const place = localized(isChinese ? 'order.mainland_china' : 'order.international_global_area')
  return [payWayName(payWay), place]
}

const CollectionDetails = observer(({ order, account, payWay, lacksAccount }: Omit<Props, 'remaining'>) => {
  const isMasked = !isLive(order)
  const isOff = order.status === 6 || order.status === 7
  const [title, place] = isOff
    ? [localized('order.no_transfer_required'), localized('order.if_trade_new_order')]
    : headOf(account, payWay)
  const mask = payWay?.accountType === 1 ? maskedCard : masked
  const shown = (text = '', hide = masked) => (isMasked ? hide(text) : text)
  return (
    <div className="flex flex-1 flex-col gap-16 p-20">
      <div className="flex flex-col gap-4 pr-40">
        {lacksAccount && !isMasked && sideOf(order).isPayer && (
          <p className="text-pretty text-14">{localized('order.no_account_yet')}</p>
        )}
        <Line text={title} toast="order.copy_complete_pay_method" className="font-bold text-18" />
        <Line
          text={place}
          toast={account?.type === 1 ? 'order.copy_complete_opening_address' : 'order.copy_complete'}
          className="text-14"
        />
      </div>
      <Line
        text={isOff ? '**** **** **** ***' : shown(account?.account, mask)}
        toast="order.copy_complete_account"
        isMasked={isMasked}
        className="font-bold text-18"
      />
      {order.payNote && (
        <div>
          <p className="mb-4 text-12">
            {localized('汇款备注号')} {!sideOf(order).isMerchant && localized('(请将此讯息复制到银行备注项)')}
          </p>
          <Line
            text={order.payNote}
            toast="order.copy_complete_note"
            isMasked={isMasked}
            className="font-bold text-18"
          />
        </div>
      )}
      <div className="mt-auto flex items-center justify-between gap-12">
        <Line
          text={isOff ? '***' : shown(account?.realName)}
          toast="order.copy_complete_real_name"
          isMasked={isMasked}
          className="font-bold text-16"
        />
        <SideControl account={account} payWay={payWay} isMasked={isMasked} />
      </div>
    </div>
  )
})

interface SideProps {
  account?: QVOtcUserAccount
  payWay?: QVOtcPayWay
  isMasked: boolean
}

/** The payment code, or what else belongs to the account. */
const SideControl = observer(({ account, payWay, isMasked }: SideProps) => {
  if (payWay?.type === 3 && account?.realUrl)
    return (
      <button
        type="button"
        aria-label={localized('收款二维码')}
        className="-m-4 ml-auto shrink-0"
        onClick={() => showPicture(account.realUrl, localized('收款二维码'))}
      >
        <Code className="size-46" strokeWidth={1.5} />
      </button>
    )
  if (payWay?.type !== 2 && payWay?.type !== 4) return
  return (
    <button
      type="button"
      className="relative ml-auto flex h-22 shrink-0 items-center gap-2 rounded-full border border-label pr-4 pl-10 text-12 after:absolute after:-inset-12"
      onClick={() => openCollectionInfoDetails({ account, payWay, isMasked })}
    >
      {localized('order.more')}
      <Arrow className="size-14" />
    </button>
  )
})
