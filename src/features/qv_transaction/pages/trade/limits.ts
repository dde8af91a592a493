import { noOtherUser } from 'qv_common/model/currentUser'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import type { QVFinance } from 'qv_finance/QVFinance'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { QVTransPairsModel } from 'qv_trade_base/model/QVTransPairsModel'
import { localized } from '../../assets/localized'
import type { QVEntrustType } from '../../model/constant'
import { spendable } from './leverOrder'
import type { QVTransactionMarket, QVTransactionOrder } from './QVTransactionMarket'

const { addDecStr, divideDecStr, greaterThanDecStr, isNum, multiplyDecStr, subtractDecStr, withDecimal } = StringUtil

/** An amount of the coin that the order spends, cut to that coin's digits; '' for what is no number. */
const cut = ({ pair, order }: QVTransactionMarket, amount: string) =>
  withDecimal(amount, order.isBuy ? pair.exchangeBixDian : pair.numberBixDian)

/** What the user has of the coin that the order spends; '' until it is known. */
export const availableWithDecimal = (market: QVTransactionMarket): string =>
  cut(market, market.order.isBuy ? market.account.exchangeAvailable : market.account.currencyAvailable)

/** The same with the loans that the order may take up. */
export const spendableWithDecimal = (market: QVTransactionMarket): string => cut(market, spendable(market))

/** How much of the coin the balance can buy at the price typed, or sell; nothing while one of the two is not known. */
export function canTransAmount({ pair, account, order }: QVTransactionMarket): string | undefined {
  const price = order.priceInputController.text
  const digits = pair.numberBixDian
  const balance = spendable({ account, order })
  if (!isNum(balance)) return
  if (!order.isBuy) return withDecimal(balance, digits)
  if (!greaterThanDecStr(price, '0')) return
  const amount = withDecimal(divideDecStr(balance, price), digits)
  // A fraction that never ends is rounded on its way here, and might cost a little more than there is.
  return greaterThanDecStr(multiplyDecStr(amount, price), balance)
    ? withDecimal(subtractDecStr(amount, `1e-${digits}`), digits)
    : amount
}

/** As much of an amount as can be traded. What is not known limits nothing. */
export function withinBalance(market: QVTransactionMarket, amount: string): string {
  const most = canTransAmount(market)
  return most !== undefined && greaterThanDecStr(amount, most) ? most : amount
}

/** Tells whether the order may be placed; if not, a message has said why. */
export async function checkPageValue(market: QVTransactionMarket, type: QVEntrustType): Promise<boolean> {
  const mayHear = noOtherUser()
  const problem = checkInputs(market.order) ?? (await checkLaunch(market)) ?? checkTrigger(market.order, type)
  if (problem && mayHear()) CommonToast.show(problem)
  return !problem
}

function checkInputs({ priceInputController, amountInputController }: QVTransactionOrder): string | undefined {
  const [price, amount] = [priceInputController.text.trim(), amountInputController.text.trim()]
  if (!price) return localized('请输入交易单价')
  if (!greaterThanDecStr(price, '0')) return localized('交易单价必须大于0')
  if (!amount) return localized('请输入交易数量')
  if (!greaterThanDecStr(amount, '0')) return localized('交易数量必须大于0')
}

function checkTrigger({ triggerInputController }: QVTransactionOrder, type: QVEntrustType): string | undefined {
  const price = triggerInputController.text.trim()
  if (type === 'limit') return
  if (!price) return localized('请输入触发价格')
  if (!greaterThanDecStr(price, '0')) return localized('触发价格必须大于0')
}

/** The rules of a coin's launch. They don't hold for those on the white list. */
async function checkLaunch({ pair, order }: QVTransactionMarket): Promise<string | undefined> {
  if (!QVTransPairsModel.isRocketMarket(pair) || pair.rocketState !== 0 || pair.isWhiteUser) return
  if (pair.openTime > Date.now()) return localized('尚未开始认购，请稍后再试')

  const most = (order.isBuy ? pair.rocketSingleMaxBuyNumber : pair.rocketSingleMaxSellNumber) || '0'
  if (greaterThanDecStr(order.amountInputController.text, most)) {
    const unit = { '${amountUnit}': most + pair.currencyType }
    return localized(
      order.isBuy ? '单笔最大买单限额：${amountUnit}，请重新下单。' : '单笔最大卖单限额：${amountUnit}，请重新下单。',
      unit,
    )
  }

  const needed = pair.rocketHoldQvAmount || '0'
  const { QV } = (await QVModuleService.use<QVFinance>('qv_finance')?.getSpotCurrencyInfo(['QV'])) ?? {}
  if (greaterThanDecStr(needed, addDecStr(QV?.available ?? '0', QV?.frozen ?? '0')))
    return localized('持有不足${amountUnit}，无法参与活动', { '${amountUnit}': `${needed}QV` })

  const price = order.priceInputController.text
  const [highest, lowest] = [pair.upThresholdPrice || '0', pair.downThresholdPrice || '0']
  if (greaterThanDecStr(price, highest))
    return (
      localized('该交易对今日委托价格不得高于 ${upThresholdPrice}', { '${upThresholdPrice}': highest }) +
      pair.exchangeType
    )
  if (greaterThanDecStr(lowest, price))
    return (
      localized('该交易对今日委托价格不得低于 ${downThresholdPrice}', { '${downThresholdPrice}': lowest }) +
      pair.exchangeType
    )
}

/** "3" asks for the trade password with every order, "0" where one is set. */
export function needsTradePassword(): boolean {
  const { tradeAuthenType, isHadSecurePassword } = QVUserInfoManager.sharedInstance.user
  return tradeAuthenType === '3' || (tradeAuthenType === '0' && isHadSecurePassword === '1')
}
