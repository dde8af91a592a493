import { oneOf, or, record, textOrEmpty, whole } from 'platform/read'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { definePage } from 'qv_common/navigator/definePage'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { FuturesMarketModelEx } from 'qv_trade_base/utils/futures_database_api'

const read = record({
  currency: textOrEmpty,
  exchange: textOrEmpty,
  type: or(whole, 1),
  tabIndex: or(whole, 0),
  futuresAccountType: or(oneOf('1', '2', '3'), '1'),
  currencyType: or(oneOf('usdt', 'dq', ''), ''),
})

/** The last tab of the second contract, its ledger. Callers name it by its place among the futures' tabs. */
const secondLedger = 2

const open = definePage('QVEntrustFuturesPage', () => import('./entrust/QVEntrustFuturesPage'))

/** The contract history of the signed-in user; others are led to the log-in page. */
export async function openHistoryPage(params: object): Promise<unknown> {
  if (!QVUserInfoManager.sharedInstance.isLogin) return QVModuleService.pushPage('qv_login', 'LoginPage')
  const given = read(params)
  if (given.type !== 1) given.tabIndex = Math.min(given.tabIndex, secondLedger)
  if (given.currency && given.exchange) return open(given)
  const [first] = await FuturesMarketModelEx.getAllMarketPairs({ category: Number(given.futuresAccountType) })
  return open({
    ...given,
    currency: first?.sellerCurrencyName.toUpperCase() ?? '',
    exchange: first?.buyerCurrencyName.toUpperCase() ?? '',
  })
}
