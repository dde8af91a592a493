import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import type { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import { localized } from '../../assets/localized'
import { openOptionalEditPage } from '../../openPages'
import type { PageType } from '../../stores/areas'
import { doEditUserMarketOptional, isFavourite, storeOrder } from '../../stores/favouriteChanges'
import { showPopupMenu } from './QVCommonPopupMenu'

/** What can be done with a market of a list; only for signed-in users. */
export function showRowMenu(page: PageType, row: QVMarketPriceModel, anchor: HTMLElement): void {
  if (!QVUserInfoManager.sharedInstance.isLogin) return
  const item = (name: 'add' | 'del' | 'edit' | 'top', onTap: () => unknown) => ({
    text: localized(`market_item_popup_click_optional_${name}`),
    onTap,
  })
  const change = item(isFavourite(row) ? 'del' : 'add', () => doEditUserMarketOptional(row))
  const top = item('top', () => storeOrder(row.marketTradeType, [row]))
  const edit = item('edit', () => openOptionalEditPage({ tradeType: row.marketTradeType }))
  showPopupMenu(anchor, page === 'optional' ? [top, change, edit] : [change])
}
