import { QVTransactionProvider } from '../../common/QVTransactionProvider'
import { QVTransactionPage } from './QVTransactionPage'
import { getEnableMarket, unknownPair } from './QVTransactionPageStatusChange'

/** The trading tab on the market that it was left with, or that another module has asked for. */
export async function openTransactionPage() {
  const provider = QVTransactionProvider.shareInstance
  const pair = await getEnableMarket(provider.defaultCurrency, provider.defaultExchange, 'spot')
  if (pair) provider.saveDefaultMarket(pair.currencyType, pair.exchangeType)
  return <QVTransactionPage pair={pair ?? unknownPair()} />
}
