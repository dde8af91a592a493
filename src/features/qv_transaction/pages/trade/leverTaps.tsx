import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import type { QVMenuItem } from 'qv_common/dialog/QVMenuDialog'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { type BorrowType, borrowTypeText, QVTransactionConfig } from 'qv_trade_base/utils/QVTransactionConfig'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { type LeverType, leverTypeText } from '../../model/constant'
import { openEntrustLeverPage } from '../../openPages'
import { changeToEnableMarket, resetPageStyle } from './changes'
import type { QVTransactionPageState } from './QVTransactionPageState'

// What taps on the margin controls do. The account is loaded anew when the trading page comes back into view.

const leverTypes: readonly LeverType[] = ['isolated', 'cross']

export async function leverTypeOnTap(page: QVTransactionPageState): Promise<void> {
  const items = leverTypes.map((type) => ({ identify: type, text: leverTypeText(type) }))
  const type = await QVActionDialog.show(items, page.leverType)
  if (type) await changeLeverType(page, type)
}

export async function changeLeverType(page: QVTransactionPageState, type: LeverType): Promise<void> {
  if (type === page.leverType) return
  page.leverType = type
  resetPageStyle(page)
  await changeToEnableMarket(page)
}

const borrowTypes: readonly BorrowType[] = ['none', 'autoBorrow', 'autoRepay', 'borrowRepay']

/** The choice stays in the client until the next margin order. */
export async function borrowTypeOnTap(): Promise<void> {
  const config = QVTransactionConfig.shareInstance
  const items = borrowTypes.map((type) => ({ identify: type, text: borrowTypeText(type) }))
  const type = await QVActionDialog.show(items, config.borrowType)
  if (type && type !== config.borrowType) config.changeAutoBorrowState(type)
}

const explanations = {
  none: ['普通 模式', '所有交易皆遵照现货交易所规则'],
  autoBorrow: ['自动借款 模式', '下单时，系统将自动帮您进行借款并交易'],
  autoRepay: ['自动还款 模式', '下单成交后，系统将自动把您所获得的币种拿去还款'],
  borrowRepay: ['自动借还 模式', '下单时，系统将自动帮您进行借款并交易，并且将自动把您所获得的币种拿去还款'],
} as const

export function borrowTypeInfoOnTap(): void {
  const [title, content] = explanations[QVTransactionConfig.shareInstance.borrowType]
  void QVCommonHintDialog.show({ title: localized(title), content: localized(content) })
}

/** Opens a page of the finance module about the market's isolated account, or about its coin in the cross account. */
function openAccount(
  { market, leverType }: QVTransactionPageState,
  pages: Record<LeverType, string>,
  { coinName = 'cShowName', ...params }: { coinName?: string; borrowRepayIndex?: number } = {},
) {
  const account =
    leverType === 'isolated'
      ? { cShowName: market.currency, fShowName: market.exchange }
      : { [coinName]: market.currency }
  return QVModuleService.pushPage('qv_finance', pages[leverType], { ...params, ...account })
}

export const riskRateOnTap = (page: QVTransactionPageState) =>
  openAccount(page, { isolated: 'isolatedDetails', cross: 'crossDetails' })

export const navigateToTransferPage = (page: QVTransactionPageState) =>
  openAccount(page, { isolated: 'isolatedTransfer', cross: 'crossTransfer' }, { coinName: 'currencyType' })

const borrowOrRepay = (page: QVTransactionPageState, borrowRepayIndex: number) =>
  openAccount(
    page,
    { isolated: 'isolatedBorrowRepay', cross: 'crossBorrowRepay' },
    { coinName: 'currencyName', borrowRepayIndex },
  )

const menu = {
  划转: { icon: images['icon_trade_transfer.png'], open: navigateToTransferPage },
  借款: { icon: images['icon_trade_borrow.png'], open: (page: QVTransactionPageState) => borrowOrRepay(page, 0) },
  还款: { icon: images['icon_trade_repay.png'], open: (page: QVTransactionPageState) => borrowOrRepay(page, 1) },
}
type LeverItem = keyof typeof menu

/** What stands above the other items of the "more" menu while margin is traded. */
export const leverMenuItems = (): QVMenuItem[] =>
  (Object.keys(menu) as LeverItem[]).map((name) => ({ identify: name, title: localized(name), icon: menu[name].icon }))

/** Opens what one of them stands for; nothing for other items. */
export async function leverMenuOnTap(page: QVTransactionPageState, { identify }: QVMenuItem): Promise<void> {
  if (Object.hasOwn(menu, identify)) await menu[identify as LeverItem].open(page)
}

/** The records of the user's margin accounts. `useCustomConfig` opens what this page shows. */
export function navigateToEntrustLeverPage(page: QVTransactionPageState, useCustomConfig = false) {
  const { market, leverType, entrustListType } = page
  const { currency, exchange } = market
  const category = entrustListType === 'limit' ? 'current' : 'plan'
  return openEntrustLeverPage({ currency, exchange, category, leverType, useCustomConfig })
}
