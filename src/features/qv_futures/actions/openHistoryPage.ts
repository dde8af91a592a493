import { oneOf, or, record, textOrEmpty, whole } from 'platform/read'
import { signedIn } from 'qv_common/utils/signedIn'
import type { Given } from 'qv_module_service/QVFeatureModule'
import { marketCoins } from 'qv_trade_base/model/marketCoins'
import { FuturesMarketModelEx } from 'qv_trade_base/utils/futures_database_api'
import { areas } from '../model/areas'
import { openEntrustPage } from '../openPages'
import { QvFuturesProvider } from '../stores/QvFuturesProvider'

const read = record({
  currency: textOrEmpty,
  exchange: textOrEmpty,
  type: or(whole, 1),
  tabIndex: or(whole, 0),
  futuresAccountType: or(oneOf('1', '2', '3'), '1'),
  currencyType: or(oneOf('usdt', 'dq', ''), ''),
})

export type HistoryParams = Given<typeof read>

/** The last tab of the second contract, its ledger. Callers name it by its place among the futures' tabs. */
const secondLedger = 2

/** The contract history of the signed-in user; others are led to the log-in page. */
export const openHistoryPage = signedIn(async (params: Given<typeof read>): Promise<unknown> => {
  const given = read(params)
  if (given.type !== 1) given.tabIndex = Math.min(given.tabIndex, secondLedger)
  if (given.currency && given.exchange) return openEntrustPage(given)
  const [first] = await FuturesMarketModelEx.getAllMarketPairs({ category: Number(given.futuresAccountType) })
  if (first) {
    const [currency, exchange] = [first.sellerCurrencyName.toUpperCase(), first.buyerCurrencyName.toUpperCase()]
    return openEntrustPage({ ...given, currency, exchange })
  }
  // On the very first start the list of markets may still be on its way.
  const area = given.futuresAccountType === areas.DQ.account ? 'DQ' : 'U'
  const { currencyName, exchangeName } = marketCoins(QvFuturesProvider.shareInstance.defaultMarket(area))
  return openEntrustPage({ ...given, currency: currencyName, exchange: exchangeName })
})
