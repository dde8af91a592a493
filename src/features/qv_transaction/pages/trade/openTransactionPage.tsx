import { LocalData, QVTransactionProvider } from '../../stores/QVTransactionProvider'
import { getEnableMarket, unknownPair } from './changes'
import { QVTransactionPage } from './QVTransactionPage'

/** The trading tab on the market that it was left with, or that another module has asked for. */
export async function openTransactionPage() {
  const provider = QVTransactionProvider.shareInstance
  const { defaultCurrency, defaultExchange, hasDefault } = provider
  // At a first visit they are there long before the database is.
  if (!LocalData.getTransArea().length) void provider.updateMarketInfo()
  const pair = await provider.find(() => getEnableMarket(defaultCurrency, defaultExchange, 'spot'))
  if (pair) provider.saveDefaultMarket(pair.currencyType, pair.exchangeType)
  const standIn = hasDefault ? unknownPair(defaultCurrency, defaultExchange) : unknownPair()
  return <QVTransactionPage pair={pair ?? standIn} />
}
