import { done, listOf, type Read } from 'platform/read'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { coinsOf, type QVMarketOptionalModel } from '../model/QVMarketOptionalModel'
import { type Kind, QVMarketOptionalModelEx } from '../utils/QVMarketOptionalModelEx'
import { tradeLocalized } from './tradeLocalized'

// What follows the exchange's answers about favourites, spot or futures.

type List = QVMarketOptionalModel[] | undefined

/** The list of an answer, or null where that has left it out. */
export function listOrNone<T>(read: Read<T>): Read<T[] | null> {
  const list = listOf(read)
  return (value) => (value === undefined || value === null ? done(value) && null : list(value))
}

/** Counts the changes that the exchange has made for the user. */
let changes = 0

/** Asks for the favourites and stores them. Without a list in the answer the stored ones stay; nothing when none came. */
export async function keep(kind: Kind, ask: () => Promise<List | null>): Promise<List> {
  const { userInfo } = QVUserInfoManager.sharedInstance
  const before = changes
  const told = await ask()
  const list = told === null ? await QVMarketOptionalModelEx.getMarketOptionalList(kind) : told
  // The answer may be about a user who has left meanwhile.
  if (!list || userInfo?.userId !== QVUserInfoManager.sharedInstance.userId) return
  // It may be older than what the user has changed meanwhile.
  if (before !== changes) return keep(kind, ask)
  await QVMarketOptionalModelEx.renew({ list, ...kind })
  return list
}

/** Takes over and shows a change that the exchange has made. */
export async function take(marketName: string, status: string, kind: Kind): Promise<void> {
  changes++
  const [currency, exchange] = coinsOf(marketName)
  const isAdded = status === '1'
  if (isAdded) await QVMarketOptionalModelEx.insertMarketOptional({ currency, exchange, ...kind })
  else await QVMarketOptionalModelEx.deleteMarketOptional({ currency, exchange, ...kind })
  CommonToast.show(tradeLocalized(`market_item_popup_click_optional_${isAdded ? 'add' : 'del'}_success`), {
    toastType: 'success',
  })
}
