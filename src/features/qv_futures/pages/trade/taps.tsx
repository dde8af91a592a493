import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { sameUser } from 'qv_common/model/currentUser'
import { withLoading } from 'qv_common/network/withLoading'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { contractBackground } from 'qv_trade_base/assets/contractBackground'
import { revoked } from 'qv_trade_base/common/revoked'
import { localized } from '../../assets/localized'
import {
  entrustOrderTypeText,
  entrustTypeText,
  type FuturesEntrustType,
  marketPriceTypeList,
  marketPriceTypeText,
} from '../../model/constant'
import type { ContractFamily } from './ContractFamily'
import { changeEntrustType, changeMarket } from './changes'
import type { QVFuturesPageState } from './QVFuturesPageState'

/** A choice among a few, with the present one marked. */
async function choose<T extends string>(
  list: readonly T[],
  text: (one: T) => string,
  present: T,
  take: (one: T) => void,
) {
  const items = list.map((identify) => ({ identify, text: text(identify) }))
  const chosen = await QVActionDialog.show<T>(items, present)
  if (chosen !== undefined && chosen !== present) take(chosen)
}

export async function marketNameOnTap(page: QVFuturesPageState): Promise<void> {
  const symbol = await page.family.chooseMarket(page)
  if (symbol) await changeMarket(page, symbol)
}

export const entrustTypeOnTap = (page: QVFuturesPageState) =>
  choose(page.family.entrustTypes, entrustTypeText, page.entrustType, (type) => changeEntrustType(page, type))

export const marketPriceTypeOnTap = (page: QVFuturesPageState) =>
  choose(
    page.family.isPerpetual ? marketPriceTypeList : ['market'],
    marketPriceTypeText,
    page.marketPriceType,
    (type) => {
      page.marketPriceType = type
    },
  )

export const entrustOrderTypeOnTap = (page: QVFuturesPageState) =>
  choose(page.family.filters, entrustOrderTypeText, page.entrustOrderType, (type) => {
    page.entrustOrderType = type
  })

const explanations = {
  limit: '限价委托是指用特定的价格进行买入卖出，指示程序完全按照该价格挂单。',
  plan: '计划委托是指用设定条件触发下单，指示程序达到触发价格时立刻用委托价格挂单。',
  ioc: 'IOC订单是指以委托价格立即成交可成交的部分，未成交部分立刻取消。',
  maker: '只做Maker订单是指不让委托成交，如果当前委托会成交则立刻取消委托，保证始终是Maker订单。',
  market: '市价委托提示',
} as const
/** Of market orders it says what they take. */
const titleOf = (type: FuturesEntrustType) => (type === 'market' ? marketPriceTypeText(type) : entrustTypeText(type))

export const entrustTypeInfoOnTap = ({ family, entrustType: type }: QVFuturesPageState) => {
  const isSecondPlan = type === 'plan' && !family.isPerpetual
  const content = localized(isSecondPlan ? 'trigger_order_opens_only' : explanations[type])
  return QVCommonHintDialog.show({ title: titleOf(type), content })
}

export const entrustRevokeOnPress = (
  page: QVFuturesPageState,
  order: Parameters<ContractFamily['cancel']>[1],
  isPlan: boolean,
): Promise<void> => {
  const { market } = page
  return revoked(page.family.cancel(market, order, isPlan), () => market.renew())
}

/** What was meant is what stood there at the tap, whatever market is shown by now. */
export async function cancelAllOrders({ family, market, entrustOrderType }: QVFuturesPageState): Promise<void> {
  const isTheirs = sameUser()
  // Another user may be there after the question.
  const hint = { content: localized('确定撤销下列所有委托？'), bgImage: contractBackground() }
  if (!(await QVCommonHintDialog.ask(hint)) || !isTheirs()) return
  await withLoading(true, () => family.cancelAll(market, entrustOrderType))
  await market.renew()
}

/** Brings money into the account that trades here. */
export const navigateToTransferPage = ({ market, family }: QVFuturesPageState) =>
  QVModuleService.pushPage('qv_finance', family.isPerpetual ? 'usdFuturesTransfer' : 'usdDiffTransfer', {
    currencyType: market.exchange,
  })
