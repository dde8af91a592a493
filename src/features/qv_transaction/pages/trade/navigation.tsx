import { wait } from 'platform/timer'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { withLoading } from 'qv_common/network/withLoading'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { openLogin } from 'qv_common/utils/signedIn'
import type { QVFinance } from 'qv_finance/QVFinance'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVOTC } from 'qv_otc/QVOTC'
import type { QVParley } from 'qv_parley/QVParley'
import { openKLinePage } from '../../actions/openKLinePage'
import { openEntrustSpotPage, openPriceRemindPage } from '../../openPages'
import { navigateToEntrustLeverPage } from './leverTaps'
import type { QVTransactionPageState } from './QVTransactionPageState'

// Where the trading page leads. Its data is loaded anew when it comes back into view.

const isLogin = () => QVUserInfoManager.sharedInstance.isLogin

/** The records of the user's orders. `useCustomConfig` opens them for this market alone. */
export function navigateToEntrustPage(page: QVTransactionPageState, useCustomConfig = false) {
  if (page.pageCategory === 'lever') return navigateToEntrustLeverPage(page, useCustomConfig)
  const { market, entrustListType } = page
  const { currency, exchange } = market
  return openEntrustSpotPage({ currency, exchange, useCustomConfig, openOnPlan: entrustListType === 'plan' })
}

/** Brings in the coin that the order spends. */
export function navigateToTopUpPage({ market }: QVTransactionPageState) {
  if (!isLogin()) return openLogin()
  const currencyName = market.order.isBuy ? market.exchange : market.currency
  return QVModuleService.pages<QVFinance>('qv_finance')?.topUpPage({ currencyName })
}

export function navigateToKLinePage({ market, transCategory }: QVTransactionPageState) {
  const { currency, exchange } = market
  return openKLinePage({ currency, exchange, category: transCategory })
}

export function navigateToC2CPage(tradingArea?: string) {
  return QVModuleService.pages<QVOTC>('qv_otc')?.OTCHomePage({ tradingArea })
}

export function navigateToPriceRemind({ market }: QVTransactionPageState) {
  const { currency, exchange } = market
  return openPriceRemindPage({ currency, exchange })
}

export const QVTransactionNavigator = {
  /** The chat room about a coin. Its members may see how much of the coin a user has. */
  async navigateToHotChat(chatId: string, { currency = '', spotCurrencyAvailable = '' } = {}): Promise<void> {
    if (!isLogin()) {
      await openLogin()
      return
    }
    let currencyAmount = StringUtil.isNum(spotCurrencyAvailable) ? spotCurrencyAvailable : ''
    if (!currencyAmount && currency) {
      const isHere = stillHere()
      const request = QVModuleService.use<QVFinance>('qv_finance')?.getSpotCurrencyInfo([currency])
      const coins = await withLoading(true, () => Promise.race([request, wait(3000)]))
      if (!isHere()) return
      currencyAmount = coins?.[currency]?.available ?? ''
    }
    QVModuleService.use<QVParley>('qv_parley')?.enterChatWithType({ chatId, chatType: '5', currencyAmount })
  },
}
