import type { QVUserInfo } from 'qv_common/model/QVUserInfo'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { coinsOf, type QVMarketOptionalModel } from '../model/QVMarketOptionalModel'
import { type Kind, QVMarketOptionalModelEx } from '../utils/QVMarketOptionalModelEx'
import { tradeLocalized } from './tradeLocalized'

// What follows the exchange's answers about favourites, spot or futures.

/** Stores the favourites of the exchange. */
export async function keep(
  user: QVUserInfo | undefined,
  list: QVMarketOptionalModel[] | undefined,
  kind: Kind,
): Promise<QVMarketOptionalModel[]> {
  // The answer may be about a user who has left meanwhile.
  if (!list || user?.userId !== QVUserInfoManager.sharedInstance.userInfo?.userId) return []
  await QVMarketOptionalModelEx.renew({ list, ...kind })
  return list
}

/** Takes over and shows a change that the exchange has made. */
export async function take(marketName: string, status: string, kind: Kind): Promise<void> {
  const [currency, exchange] = coinsOf(marketName)
  const isAdded = status === '1'
  if (isAdded) await QVMarketOptionalModelEx.insertMarketOptional({ currency, exchange, ...kind })
  else await QVMarketOptionalModelEx.deleteMarketOptional({ currency, exchange, ...kind })
  CommonToast.show(tradeLocalized(`market_item_popup_click_optional_${isAdded ? 'add' : 'del'}_success`), {
    toastType: 'success',
  })
}
