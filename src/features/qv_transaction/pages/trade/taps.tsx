import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { QVMenuDialog, type QVMenuItem } from 'qv_common/dialog/QVMenuDialog'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { openLogin } from 'qv_common/utils/signedIn'
import { revoked } from 'qv_trade_base/common/revoked'
import type { QVHandicapItemModel } from 'qv_trade_base/model/QVDepthModel'
import { QVTransPairsModelEx } from 'qv_trade_base/utils/database_api'
import { chooseMarket } from '../../actions/pickers'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { requestCancelEntrust } from '../../calls/orders'
import { entrustTypeText, type QVEntrustType } from '../../model/constant'
import { marketRow } from '../../model/marketRow'
import { QVTransMarketCompareDialog } from '../../widgets/QVTransMarketCompareDialog'
import { changeCategory, changeEntrustType, changeMarket } from './changes'
import { priceInputOnChange, setAmountInputText } from './input'
import { leverMenuItems, leverMenuOnTap } from './leverTaps'
import { withinBalance } from './limits'
import { navigateToC2CPage, navigateToEntrustPage, navigateToPriceRemind, QVTransactionNavigator } from './navigation'
import type { QVTransactionPageState } from './QVTransactionPageState'
import { changeUserData } from './reload'

/** Another segment was chosen. C2C is a place of its own: the segment shown before stays chosen here. */
export function segmentOnChange(page: QVTransactionPageState): void {
  const category = page.categories[page.categoryTabs.index]
  if (!category || category === page.pageCategory) return
  if (category !== 'otc') {
    void changeCategory(page, category)
    return
  }
  page.categoryTabs.select(page.categories.indexOf(page.pageCategory))
  void navigateToC2CPage()
}

export async function marketNameOnTap(page: QVTransactionPageState): Promise<void> {
  const chosen = await chooseMarket(page.transCategory)
  if (chosen) await changeMarket(page, chosen.currencyName, chosen.exchangeName)
}

export async function moreIconOnTap(page: QVTransactionPageState, button: Element): Promise<void> {
  const { market } = page
  const compare = { identify: '市场对比', title: localized('市场对比'), icon: images['icon_menu_compare.png'] }
  const alert = { identify: '价格提醒', title: localized('价格提醒'), icon: images['icon_menu_alert.png'] }
  const chat = {
    identify: '热聊',
    title: market.currency + localized('热聊'),
    icon: images['icon_menu_hotchat.png'],
  }
  const hasHotChat = market.hotChatId !== '' && market.hotChatId !== '-1'
  const margin = page.pageCategory === 'lever' ? leverMenuItems() : []
  const item = await QVMenuDialog.show([...margin, compare, alert, ...(hasHotChat ? [chat] : [])], button)
  // A link may have brought in another market.
  if (item && page.market === market) await menuOnTap(page, item)
}

async function menuOnTap(page: QVTransactionPageState, item: QVMenuItem): Promise<void> {
  const { identify } = item
  const { hotChatId, account, currency } = page.market
  await leverMenuOnTap(page, item)
  if (identify === '市场对比') await marketCompareOnTap(page)
  if (identify === '价格提醒') await navigateToPriceRemind(page)
  if (identify === '热聊')
    await QVTransactionNavigator.navigateToHotChat(hotChatId, {
      currency,
      spotCurrencyAvailable: account.currencyAvailable,
    })
}

/** The coin's other markets. */
async function marketCompareOnTap(page: QVTransactionPageState): Promise<void> {
  const pairs = await QVTransPairsModelEx.getTransPairsByCurrency(page.market.currency)
  const chosen = await QVTransMarketCompareDialog.show(pairs.map(marketRow))
  if (chosen) await changeMarket(page, chosen.currencyName, chosen.exchangeName)
}

export async function entrustTypeOnTap(page: QVTransactionPageState): Promise<void> {
  const types: QVEntrustType[] = ['limit', 'plan']
  const items = types.map((type) => ({ identify: type, text: entrustTypeText(type) }))
  const type = await QVActionDialog.show(items, page.entrustType)
  if (type) changeEntrustType(page, type)
}

export const planEntrustInfoOnTap = () =>
  QVCommonHintDialog.show({
    title: entrustTypeText('plan'),
    content: localized('当市场最新价达到触发价时，按预先设置的委托价格和数量自动下单。'),
  })

/** A price of the book becomes the order's, with all that is offered up to it; or the trigger price, if that is typed in. */
export function handicapItemOnTap(
  { market }: QVTransactionPageState,
  level: QVHandicapItemModel,
  offered: string,
): void {
  const { triggerInputController, priceInputController } = market.order
  const field = triggerInputController.hasFocus ? triggerInputController : priceInputController
  market.order.writePrice(level.price, market.pair.exchangeBixDian, field)
  field.pulse()
  if (field === triggerInputController) return
  priceInputOnChange(market)
  setAmountInputText(market, withinBalance(market, offered))
}

export function allEntrustOnTap(page: QVTransactionPageState): void {
  void (QVUserInfoManager.sharedInstance.isLogin ? navigateToEntrustPage(page) : openLogin())
}

/** Cancels an order of the list shown. */
export function entrustRevokeOnPress(page: QVTransactionPageState, entrustId: string): Promise<void> {
  const { currency, exchange } = page.market
  const cancelled = requestCancelEntrust({ currency, exchange, entrustId }, page.entrustListType)
  return revoked(cancelled, () => changeUserData(page))
}
