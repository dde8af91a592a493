import { oneOf, or, record, text, whole } from 'platform/read'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { pushPage } from 'qv_common/navigator/QVNavigator'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { FuturesMarketModelEx } from 'qv_trade_base/utils/futures_database_api'

const read = record({
  currency: or(text, ''),
  exchange: or(text, ''),
  type: or(whole, 1),
  tabIndex: or(whole, 0),
  futuresAccountType: or(oneOf('1', '2', '3'), '1'),
  currencyType: or(oneOf('usdt', 'dq', ''), ''),
})

/** The contract history of the signed-in user; others are led to the log-in page. */
export async function openHistoryPage(params: object): Promise<unknown> {
  if (!QVUserInfoManager.sharedInstance.isLogin) return QVModuleService.pushPage('qv_login', 'LoginPage')
  const given = read(params)
  const [first] = given.currency && given.exchange ? [] : await FuturesMarketModelEx.getAllMarketPairs()
  const market = first && {
    currency: first.sellerCurrencyName.toUpperCase(),
    exchange: first.buyerCurrencyName.toUpperCase(),
  }
  return pushPage('QVEntrustFuturesPage', async () => {
    const { QVEntrustFuturesPage } = await import('./entrust/QVEntrustFuturesPage')
    return <QVEntrustFuturesPage {...given} {...market} />
  })
}
