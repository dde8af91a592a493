import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import type { Id } from 'platform/read'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVParley } from 'qv_parley/QVParley'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { isLive, type QVOtcOrderDetail, sideOf } from '../../model/QVOtcOrderDetail'
import { openContactMethodPage } from '../../openPages'

const Chat = images['icon_chat.png']
const Phone = images['icon_telephone.png']

const parley = () => QVModuleService.use<QVParley>('qv_parley')

interface Props {
  order: QVOtcOrderDetail
}

class ChatButtonState extends PageState {
  unread = 0

  constructor(private readonly orderId: Id) {
    super()
  }

  override initState(): void {
    this.whileVisible(
      () => [],
      () => {
        void this.count()
        // A new message of any chat.
        QVModuleService.addObserverHandle('unReadChatCount', this.count, 'qv_parley')
        return () => QVModuleService.removeObserverHandle('unReadChatCount', this.count, 'qv_parley')
      },
    )
  }

  private readonly count = async (): Promise<void> => {
    this.unread = (await parley()?.getUnreadMsgCount(String(this.orderId))) ?? 0
  }

  open(order: QVOtcOrderDetail): void {
    const { other } = sideOf(order)
    if (other.userId === undefined) {
      CommonToast.show(localized('order.order_info_error'))
      return
    }
    this.unread = 0
    parley()?.enterOrderChatWithOrderInfo({
      orderId: String(order.id),
      counterpartyToken: String(other.userId),
      counterpartyNickname: other.nickName,
      orderStatus: order.status ?? 0,
      orderUnitPrice: `${order.price} ${order.moneyUnit}`,
      orderAmount: order.amountShow,
      orderMoney: order.moneyShow,
      otherUserAvatar: order.headUrl,
    })
  }
}

const look = 'relative grid size-44 shrink-0 place-items-center rounded-full bg-dark04 text-white02'

/** Opens the chat of an order, and counts what is unread there. */
export const ChatButton = page(
  ({ order }: Props) => new ChatButtonState(order.id),
  (page, { order }) =>
    parley() && (
      <button type="button" aria-label={localized('order.qv_chat')} className={look} onClick={() => page.open(order)}>
        <Chat className="size-20" />
        {page.unread > 0 && (
          <span className="-top-5 -right-2 absolute min-w-16 rounded-full bg-(--qv_common-redFill) px-4 text-10 text-label leading-[1.6]">
            {page.unread}
          </span>
        )}
      </button>
    ),
)

/** Other ways to the other one: a call, and while the order lives what they have written about themselves. */
export const ContactButton = observer(({ order }: Props) => {
  const { userId } = sideOf(order).other
  const calls = parley() && { identify: 'call', text: localized('order.qv_call') }
  const details = isLive(order) &&
    order.moneyUnit.toUpperCase() === 'CNY' && {
      identify: 'details',
      text: localized('home.home_action_contact_info'),
    }
  const items = [calls, details].filter((item) => !!item)
  if (!items.length || userId === undefined) return
  const choose = async () => {
    const chosen = await QVActionDialog.show(items)
    if (chosen === 'call') parley()?.doVoiceCall(String(userId))
    if (chosen === 'details') await openContactMethodPage({ userId })
  }
  return (
    <button type="button" aria-label={localized('order.contact')} className={look} onClick={choose}>
      <Phone className="size-20" />
    </button>
  )
})
