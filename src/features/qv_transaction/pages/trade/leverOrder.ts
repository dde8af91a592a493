import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { noOtherUser } from 'qv_common/model/currentUser'
import { isEnableExpress, isEnableRepay } from 'qv_common/model/QVUserInfo'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import type { QVFinance } from 'qv_finance/QVFinance'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { borrowFlags, QVTransactionConfig } from 'qv_trade_base/utils/QVTransactionConfig'
import { localized } from '../../assets/localized'
import { requestSetExpressState, requestSetRepayState } from '../../calls/orders'
import type { QVEntrustType } from '../../model/constant'
import { availableWithDecimal } from './limits'
import type { QVTransactionAccount, QVTransactionMarket } from './QVTransactionMarket'

// What an order on margin has beyond one of the spot account: loans.

const { addDecStr, greaterThanDecStr, isNum, multiplyDecStr, subtractDecStr } = StringUtil

const borrows = () => isEnableExpress(borrowFlags(QVTransactionConfig.shareInstance.borrowType))

/** What an order can spend: what is free, and with automatic loans what can still be borrowed. "--" until it is known. */
export function spendable({ account, order }: Pick<QVTransactionMarket, 'account' | 'order'>): string {
  const [free, loan] = order.isBuy
    ? [account.exchangeAvailable, account.exchangeCanLoanIn]
    : [account.currencyAvailable, account.currencyCanLoanIn]
  return account.category !== 'spot' && borrows() && isNum(free) ? addDecStr(free, loan) : free
}

type MarginBalance = Pick<
  QVTransactionAccount,
  | 'currencyAvailable'
  | 'exchangeAvailable'
  | 'currencyCanLoanIn'
  | 'exchangeCanLoanIn'
  | 'repayLeverShow'
  | 'isolatedStatus'
>

/** What a margin account has of the market's coins; nothing when that could not be had. */
export async function requestMarginAvailable(
  { currency, exchange }: QVTransactionMarket,
  { category }: QVTransactionAccount,
): Promise<Partial<MarginBalance> | undefined> {
  if (category === 'lever') {
    const info = await QVModuleService.use<QVFinance>('qv_finance')?.getIsolatedLeverCurrencyInfo(currency, exchange)
    if (info === undefined) return
    // A pair has no account before the first transfer into it: asking again would not help.
    return info
      ? {
          currencyAvailable: info.cAvailable ?? '--',
          exchangeAvailable: info.fAvailable ?? '--',
          currencyCanLoanIn: info.cCanLoanIn ?? '--',
          exchangeCanLoanIn: info.fCanLoanIn ?? '--',
          repayLeverShow: isNum(info.repayLeverShow ?? '') ? info.repayLeverShow : undefined,
          isolatedStatus: String(info.status ?? ''),
        }
      : {}
  }
  const coins =
    (await QVModuleService.use<QVFinance>('qv_finance')?.getCrossLeverCurrencyInfo([currency, exchange])) ?? {}
  if (!Object.keys(coins).length) return
  const [coin, money] = [coins[currency], coins[exchange]]
  return {
    currencyAvailable: coin?.amount ?? '--',
    exchangeAvailable: money?.amount ?? '--',
    currencyCanLoanIn: coin?.canLoanIn ?? '--',
    exchangeCanLoanIn: money?.canLoanIn ?? '--',
    repayLeverShow: undefined,
    isolatedStatus: '',
  }
}

/** Asks before an order that takes up a loan, and tells whether it may go on. */
export async function showAutoBorrowHint(market: QVTransactionMarket, type: QVEntrustType): Promise<boolean> {
  const { account, order, currency, exchange } = market
  const amount = order.amountInputController.text.trim()
  const needed = order.isBuy ? multiplyDecStr(order.priceInputController.text.trim(), amount) : amount
  const free = availableWithDecimal(market)
  if (account.category === 'spot' || !borrows() || !greaterThanDecStr(needed, free)) return true
  const values = {
    '${borrowAmount}': subtractDecStr(needed, free) + (order.isBuy ? exchange : currency),
    '${option}': localized(order.isBuy ? '买入' : '卖出'),
    '${tradeAmount}': amount + currency,
  }
  const lines =
    type === 'limit'
      ? [
          localized('确认借入 ${borrowAmount} ${option} ${tradeAmount} 吗？', values),
          localized('借款成功后将产生利息，请及时偿还。'),
        ]
      : [
          localized('预计借入 ${borrowAmount} ${option} ${tradeAmount}；', values),
          localized('最新价到达触发价时借币，借币数量以实际借入金额为准。'),
        ]
  return QVCommonHintDialog.showDefaultWithIcon({ content: lines.join('\n') })
}

/**
 * Tells the exchange before an order what the user has chosen for loans, and ends with whether it holds that now. If not,
 * the user hears why the order is not placed.
 */
export async function changeBorrowType(): Promise<boolean> {
  const mayHear = noOtherUser()
  const isSet = await setBorrowType()
  if (!isSet && mayHear()) CommonToast.show(localized('自动借还设置未能更改，订单未提交'), { toastType: 'failed' })
  return isSet
}

async function setBorrowType(): Promise<boolean> {
  const session = QVUserInfoManager.sharedInstance
  const { userInfo } = session
  if (!userInfo) return false
  const config = QVTransactionConfig.shareInstance
  const { borrowType } = config
  const wanted = borrowFlags(borrowType)
  const [isBorrowSet, isRepaySet] = await Promise.all([
    wanted.enableExpress === String(isEnableExpress(userInfo)) || requestSetExpressState(isEnableExpress(wanted)),
    wanted.enableRepay === String(isEnableRepay(userInfo)) || requestSetRepayState(isEnableRepay(wanted)),
  ])
  // Signed out or switched meanwhile.
  if (session.userInfo?.userId !== userInfo.userId) return false
  session.userInfo = {
    ...session.userInfo,
    ...(isBorrowSet && { enableExpress: wanted.enableExpress }),
    ...(isRepaySet && { enableRepay: wanted.enableRepay }),
  }
  // What got no answer may have been set all the same.
  if (!isBorrowSet || !isRepaySet) await session.requestUserInfo()
  if (session.userInfo?.userId !== userInfo.userId) return false
  config.changeAutoBorrowState(undefined)
  return config.borrowType === borrowType
}

/** What the order says about loans: what the exchange now holds for the user. */
export function loansOfOrder(): { autoBorrow: boolean; autoRepay: boolean } {
  const { userInfo } = QVUserInfoManager.sharedInstance
  return { autoBorrow: isEnableExpress(userInfo), autoRepay: isEnableRepay(userInfo) }
}
