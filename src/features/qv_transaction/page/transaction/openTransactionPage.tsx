import { QVTransactionProvider } from '../../common/QVTransactionProvider'
import { QVTransactionPage } from './QVTransactionPage'
import { getEnableMarket, unknownPair } from './QVTransactionPageStatusChange'

/** The trading tab on the market that it was left with, or that another module has asked for. */
export async function openTransactionPage() {
  const { defaultCurrency, defaultExchange } = QVTransactionProvider.shareInstance
  const pair = await getEnableMarket(defaultCurrency, defaultExchange, 'spot')
  return <QVTransactionPage pair={pair ?? unknownPair()} />
}
