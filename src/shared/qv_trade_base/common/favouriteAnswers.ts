import { done, listOf, type Read } from 'platform/read'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { Newest } from 'qv_common/utils/Newest'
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

const newest = new Map<string, Newest>()

/** One for each user, kind and area. */
function newestOf({ isFutures, area }: Kind): Newest {
  const key = [QVUserInfoManager.sharedInstance.userId, isFutures, area].join()
  const own = newest.get(key) ?? new Newest()
  newest.set(key, own)
  return own
}

/** Asks for the favourites and stores them. Without a list in the answer the stored ones stay; nothing when none came. */
export async function keep(kind: Kind, ask: () => Promise<List | null>): Promise<List> {
  const { userId } = QVUserInfoManager.sharedInstance
  const counts = newestOf(kind).ask()
  const told = await ask()
  const list = told === null ? await QVMarketOptionalModelEx.getMarketOptionalList(kind) : told
  // The answer may be about a user who has left meanwhile.
  if (!list || userId !== QVUserInfoManager.sharedInstance.userId) return
  // What has come or been changed meanwhile need not be all of them.
  if (!counts()) return keep(kind, ask)
  await QVMarketOptionalModelEx.renew({ list, ...kind })
  return list
}

interface Change {
  /** Such as BTC_USDT. */
  marketName: string
  isAdded: boolean
  kind: Kind
  /** Asks for the favourites anew. */
  renew: () => Promise<List>
}

/** Takes over and shows a change, if the exchange says that it has made it, and tells whether it has. */
export async function take(answer: Promise<boolean>, { marketName, isAdded, kind, renew }: Change): Promise<boolean> {
  const { userId } = QVUserInfoManager.sharedInstance
  const own = newestOf(kind)
  const isDone = await answer
  own.change()
  if (userId !== QVUserInfoManager.sharedInstance.userId) return isDone
  if (!isDone) {
    // Without an answer it may have been done, and after a refusal the stored list may be out of date.
    void renew()
    return false
  }
  const [currency, exchange] = coinsOf(marketName)
  if (isAdded) await QVMarketOptionalModelEx.insertMarketOptional({ currency, exchange, ...kind })
  else await QVMarketOptionalModelEx.deleteMarketOptional({ currency, exchange, ...kind })
  CommonToast.show(tradeLocalized(`market_item_popup_click_optional_${isAdded ? 'add' : 'del'}_success`), {
    toastType: 'success',
  })
  return true
}
