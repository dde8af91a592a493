import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { coinsOf, type QVMarketOptionalModel } from '../model/QVMarketOptionalModel'
import { type Kind, QVMarketOptionalModelEx } from '../utils/QVMarketOptionalModelEx'
import { tradeLocalized } from './tradeLocalized'

// What follows the exchange's answers about favourites, spot or futures.

type List = QVMarketOptionalModel[] | undefined

/** Counts the changes that the exchange has made for the user. */
let changes = 0

/** Asks for the favourites and stores them. Nothing when they didn't come. */
export async function keep(kind: Kind, ask: () => Promise<List>): Promise<List> {
  const { userInfo } = QVUserInfoManager.sharedInstance
  const before = changes
  const list = await ask()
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
