import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { homeTabs } from 'qv_module_service/homeTabs'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import { QVTransPairsModelEx } from 'qv_trade_base/utils/database_api'
import { QVTransactionProvider } from '../stores/QVTransactionProvider'

// How other modules bring the user to the trading tab. It may not have been opened yet: then it starts as they want.

interface Wanted {
  currency?: string
  /** Without it the coin's first market is meant. */
  exchange?: string
  /** With that of the contracts the segment and the kind of margin stay as they are. */
  category: TransactionCategory
  tradeType: 'buy' | 'sell'
}

export async function navigateToTradePage({ currency, exchange, category, tradeType }: Wanted): Promise<void> {
  const provider = QVTransactionProvider.shareInstance
  const quote = exchange ?? (currency && (await QVTransPairsModelEx.getTransPairsByCurrency(currency))[0]?.exchangeType)
  if (currency && quote) changeMarket(currency, quote, category)
  provider.tradeType = tradeType
  provider.transactionPage?.changeTradeType(tradeType === 'buy')
  showTradingTab()
}

/** Trades a spot market, also where the trading tab was left on its contracts. */
export function tradeSpotMarket(wanted: Wanted): Promise<void> {
  // A margin account is a segment of its own, to which the market leads by itself.
  if (wanted.category === 'spot') QVTransactionProvider.shareInstance.transactionPage?.changeCategory('spot')
  return navigateToTradePage(wanted)
}

/** Shows the segment of C2C for money, or that of the futures. */
export function showSegment(category: 'fiat' | 'futures'): void {
  const provider = QVTransactionProvider.shareInstance
  provider.pageCategory = category
  provider.transactionPage?.changeCategory(category)
  showTradingTab()
}

function changeMarket(currency: string, exchange: string, category: TransactionCategory): void {
  const provider = QVTransactionProvider.shareInstance
  provider.defaultCurrency = currency
  provider.defaultExchange = exchange
  provider.hasDefault = true
  if (category !== 'futures') provider.pageCategory = category === 'spot' ? 'spot' : 'lever'
  if (category === 'lever') provider.leverType = 'isolated'
  if (category === 'crossLever') provider.leverType = 'cross'
  provider.transactionPage?.changeMarket(currency, exchange, { type: category })
}

function showTradingTab(): void {
  homeTabs.chosen = 'trans'
  QVNavigator.popToRoot()
}
