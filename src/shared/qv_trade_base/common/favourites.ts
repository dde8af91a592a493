import type { QVUserInfo } from 'qv_common/model/QVUserInfo'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { coinsOf, type QVMarketOptionalModel } from '../model/QVMarketOptionalModel'
import { QVMarketOptionalModelEx } from '../utils/QVMarketOptionalModelEx'
import { tradeLocalized } from './tradeLocalized'

// What follows the exchange's answers about favourites, spot or futures.

interface Kind {
  isFutures: boolean
}

/** Stores the favourites of the exchange in the order that the user gave them on this device; new ones follow. */
export async function keep(
  user: QVUserInfo | undefined,
  list: QVMarketOptionalModel[] | undefined,
  { isFutures }: Kind,
): Promise<QVMarketOptionalModel[]> {
  // The answer may be about a user who has left meanwhile.
  if (!list || user?.userId !== QVUserInfoManager.sharedInstance.userInfo?.userId) return []
  const stored = await QVMarketOptionalModelEx.getMarketOptionalList({ isFutures })
  const places = new Map(stored.map((one, place) => [one.marketName, place]))
  const place = ({ marketName }: QVMarketOptionalModel) => places.get(marketName) ?? stored.length
  const sorted = list.toSorted((a, b) => place(a) - place(b))
  await QVMarketOptionalModelEx.update({ list: sorted, isFutures })
  return sorted
}

/** Takes over and shows a change that the exchange has made. */
export async function take(marketName: string, status: string, { isFutures }: Kind): Promise<void> {
  const [currency, exchange] = coinsOf(marketName)
  const isAdded = status === '1'
  if (isAdded) await QVMarketOptionalModelEx.insertMarketOptional({ currency, exchange, isFutures })
  else await QVMarketOptionalModelEx.deleteMarketOptional({ currency, exchange, isFutures })
  CommonToast.show(tradeLocalized(`market_item_popup_click_optional_${isAdded ? 'add' : 'del'}_success`), {
    toastType: 'success',
  })
}
