import { wait } from 'platform/timer'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { withLoading } from 'qv_common/network/withLoading'
import type { QVFinance } from 'qv_finance/QVFinance'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { type ChatInfo, ChatMethodChannelUtils } from '../calls/ChatMethodChannelUtils'

/** What the user has of a coin in the spot account. */
export async function balanceOf(coin: string): Promise<string> {
  const balances = await QVModuleService.use<QVFinance>('qv_finance')?.getSpotCurrencyInfo([coin])
  return balances?.[coin]?.available ?? '0'
}

/** What the user has of the coin that a chat is about. */
async function balanceFor(chatId: string): Promise<string> {
  try {
    const coin = await ChatMethodChannelUtils.getCurrencyHotChatOfName(chatId)
    return coin ? await balanceOf(coin) : '0'
  } catch (error) {
    // The chat can be read all the same.
    console.warn(`The balance is not known. ${error}`)
    return '0'
  }
}

/** Opens the window of a chat; one about a coin shows how much of it the user has, if that is known soon. */
export async function enterChat(chat: Omit<ChatInfo, 'currencyAmount'>): Promise<void> {
  const isHere = stillHere()
  const balance = () => Promise.race([balanceFor(chat.chatId), wait(3000).then(() => '0')])
  const currencyAmount = chat.chatType === '5' ? await withLoading(true, balance) : ''
  if (isHere()) ChatMethodChannelUtils.enterChatWithType({ ...chat, currencyAmount })
}
