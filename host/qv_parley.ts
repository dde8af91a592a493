import { ask, list, logIn, logOut } from './chat/engine'
import { colour, speak } from './chat/looks'
import type { openRoom } from './chat/room'

// The chat engine's channel. What is said is kept by the exchange's chat product; the windows are drawn here. What no
// start needs stands in chat/onDemand.ts.

/** The windows load when the first one opens. */
const open: typeof openRoom = async (...chat) => (await import('./chat/room')).openRoom(...chat)

interface Chat {
  chatId: string
  chatType: string
}

export const initParley = ({ languageIndex }: { languageIndex: number }) => speak(languageIndex)
export const changeLaguage = initParley
export const changeTheme = () => {}
export const changeKLineTheme = () => {}
export const setParleySDKColor = colour
export const setVisitBaseDomain = () => {}
export const updateHttpDNSConfig = () => {}
export const updateKReferrerUserUid = () => {}
export const updateKUserInfo = () => {}
export const registerDeviceToken = () => 'browser'

/** The client names the user by id in place of a token. */
export const loginParley = ({ token }: { token: string }) => logIn(token)
/** At a log-in it comes first, with the user who is about to come. */
export const parleyLogout = ({ userId: next }: { userId: string }) => {
  if (!next) logOut()
}

export const getChatList = async () => JSON.stringify(await list())
export const deleteChat = ({ chatId }: Chat) => ask('mark', { chatId, isGone: true })
export const stickyOnTop = async ({ chatId, alwaysTop }: Chat & { alwaysTop: boolean }) => {
  await ask('mark', { chatId, isPinned: alwaysTop })
  return true
}
export const markAsReadOrUnread = async ({ chatId, hasRead }: Chat & { hasRead: boolean }) => {
  await ask('mark', { chatId, isRead: hasRead })
  return true
}
export const enterChatWithType = ({ chatId, chatType, chatName, currencyAmount }: Chat & Record<string, string>) =>
  open(chatId, { name: chatName, amount: chatType === '5' ? currencyAmount : undefined })
export const enterOrderChatWithOrderInfo = ({ orderId }: { orderId: string }) => open(orderId)
export const getUnreadMsgCount = async ({ orderId }: { orderId: string }) =>
  (await list()).find(({ chatId }) => chatId === orderId)?.unreadMsgCount ?? 0
export const getCurrencyHotChatId = ({ currencyName }: { currencyName: string }) =>
  ask('coinChat', { coin: currencyName })
export const getCurrencyHotChatOfName = ({ chatId }: { chatId: string }) => ask('coinOf', { id: chatId })
