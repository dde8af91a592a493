import { localized } from '../../assets/localized'
import { type QVOtcOrderDetail, sideOf } from '../../model/QVOtcOrderDetail'

type Key = Parameters<typeof localized>[0]
type OrderKey = Key extends infer K ? (K extends `order.${infer Name}` ? Name : never) : never

interface Texts {
  title: OrderKey
  hint: OrderKey
  /** What to do about the other one. */
  contact?: OrderKey
}

const texts = (title: OrderKey, hint: OrderKey, contact?: OrderKey): Texts => ({ title, hint, contact })

/** What an order's page says, by its status, by where the user stands, and by whether its time is over. */
export function orderTexts(order: QVOtcOrderDetail | undefined, isOver: boolean): { [Name in keyof Texts]: string } {
  const keys = (order && find(order, isOver)) ?? texts('orders_status_unknow', 'orders_status_unknow')
  const read = (key?: OrderKey) => (key ? localized(`order.${key}` as Key) : '')
  return { title: read(keys.title), hint: read(keys.hint), contact: read(keys.contact) }
}

function find(order: QVOtcOrderDetail, isOver: boolean): Texts | undefined {
  const { isMerchant, isPayer } = sideOf(order)
  const who = isMerchant ? 'merchant' : 'customer'
  const late = isOver ? '_overtime' : ''
  switch (order.status) {
    case 5:
      return texts(
        `orders_status_wait_${who}`,
        isMerchant
          ? 'orders_status_wait_remind_merchant'
          : `orders_status_wait_remind_customer_${isPayer ? 'buy' : 'sell'}`,
      )
    case 7:
      return texts('orders_status_time_out', `orders_status_wait_remind_${who}_overtime`)
    case 6:
      return texts('orders_status_reject', `orders_status_reject_remind_${who}`)
    case 0:
      return isPayer
        ? texts('orders_status_wait_pay_buy', `orders_status_wait_pay_remind${late}`, 'click_to_copy_account_info')
        : texts(
            `orders_status_wait_pay_${who}${late}`,
            `orders_status_wait_pay_remind_${who}${late}`,
            `contact_current_${who}${late}`,
          )
    case 1:
      return isPayer
        ? texts(
            `orders_status_wait_confirm_${who}${late}`,
            isOver && !isMerchant
              ? 'orders_status_wait_confirm_customer_overtime'
              : `orders_status_wait_confirm_remind_${who}${late}`,
            `contact_current_${who}${late}`,
          )
        : texts(
            'orders_status_wait_confirm',
            `orders_status_wait_confirm_remind${late}`,
            `contact_current_${who}${late}`,
          )
    case 4:
      return texts('orders_status_appealing', 'orders_status_appealing_remind')
    case 2:
      return texts('orders_status_complete', `orders_status_complete_remind_${who}`)
    case 3:
      return texts(
        'orders_status_cancel',
        isPayer ? `orders_status_cancel_remind_${who}` : 'orders_status_cancel_remind',
      )
  }
}
