import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVParley } from 'qv_parley/QVParley'

/** What the chat does for the two sides of an order. It may not offer this yet. */
interface OrderChat {
  /** Opens the order's own chat. */
  enterOrderChatWithOrderInfo: (order: Record<string, unknown>) => void
  /** How many messages of it are unread. */
  getUnreadMsgCount: (orderId: string) => Promise<number | undefined>
  doVoiceCall: (userId: string) => void
}

export const orderChat = (): Partial<OrderChat> =>
  (QVModuleService.use<QVParley>('qv_parley') ?? {}) as Partial<OrderChat>

/** Calls at every new message of any chat, until the end is called. */
export function followMessages(hear: () => void): () => void {
  QVModuleService.addObserverHandle('unReadChatCount', hear, 'qv_parley')
  return () => QVModuleService.removeObserverHandle('unReadChatCount', hear, 'qv_parley')
}
