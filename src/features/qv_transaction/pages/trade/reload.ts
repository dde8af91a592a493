import { every } from 'platform/timer'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import type { QVFinance } from 'qv_finance/QVFinance'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { spotPrices } from 'qv_trade_base/common/spotPrices'
import { requestEntrustDataByMarket, requestEntrustPlanDataByMarket } from '../../calls/orderRecords'
import { requestMarginAvailable } from './leverOrder'
import type { QVTransactionAccount, QVTransactionMarket } from './QVTransactionMarket'
import type { QVTransactionPageState } from './QVTransactionPageState'

/**
 * Keeps the user's balances and orders current. They change by themselves while orders are open here, and now and then
 * through other markets and other devices.
 */
export function followAccount(page: QVTransactionPageState): void {
  page.whileTrading(
    () => [page.market, page.market.account, QVUserInfoManager.sharedInstance.isLogin],
    (market, account, isLogin) => {
      if (!isLogin) return
      let turn = 0
      return every(3000, () => {
        const waits = !account.isKnown || account.limitEntrustCount || account.planEntrustCount
        return waits || turn++ % 10 === 0 ? reloadAccount(market, account) : undefined
      })
    },
  )
}

/** The market, and what the user has in it. Ends when all answers are there, and tells whether all came. */
export async function reloadAllData(page: QVTransactionPageState): Promise<boolean> {
  const [hasBook] = await Promise.all([page.market.book.load(), spotPrices().reload(), reloadUserData(page)])
  return hasBook
}

/** An order was placed or cancelled, in whatever market, or may have been: what was asked for before no longer counts. */
export function changeUserData(page: QVTransactionPageState): Promise<void> {
  const { account } = page.market
  account.orders.change()
  account.balance.change()
  return reloadUserData(page)
}

export async function reloadUserData({ market }: QVTransactionPageState): Promise<void> {
  if (QVUserInfoManager.sharedInstance.isLogin) await reloadAccount(market, market.account)
}

async function reloadAccount(market: QVTransactionMarket, account: QVTransactionAccount): Promise<void> {
  const { category } = account
  const counts = account.orders.ask()
  const loadBalance = () =>
    account.balance.load<object>(
      () => (category === 'spot' ? requestAvailable(market) : requestMarginAvailable(market, account)),
      (balance) => Object.assign(account, balance),
    )
  const first = account.limitEntrustList ? undefined : loadBalance()
  const [limit, plan] = await Promise.all([
    requestEntrustDataByMarket(category, market),
    requestEntrustPlanDataByMarket(category, market),
  ])
  if (!counts()) return
  account.failed = !(limit && plan)
  if (limit) {
    account.limitEntrustList = limit.data
    account.limitEntrustCount = limit.noTradeCount ?? limit.data.length
  }
  if (plan) {
    account.planEntrustList = plan.data
    account.planEntrustCount = plan.noTradeCount ?? plan.data.length
  }
  // An order may be filled between two answers. Only a balance asked for after the orders holds all that they brought.
  const hasBalance = await (first ?? loadBalance())
  account.isKnown = hasBalance && !account.failed
}

/** The free amounts of the market's coins; nothing on a failure. */
async function requestAvailable({ currency, exchange }: QVTransactionMarket) {
  const coins: Record<string, { available?: string }> =
    (await QVModuleService.use<QVFinance>('qv_finance')?.getSpotCurrencyInfo([currency, exchange])) ?? {}
  if (!coins[currency] && !coins[exchange]) return
  return {
    currencyAvailable: coins[currency]?.available ?? '--',
    exchangeAvailable: coins[exchange]?.available ?? '--',
  }
}
