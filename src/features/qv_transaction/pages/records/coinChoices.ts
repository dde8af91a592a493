import type { CoinChoice } from 'qv_common/dialog/OrderFilterModel'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import { searchMarket } from '../../actions/pickers'
import { searchCrossCurrency } from '../../openPages'

// What the filter sheet offers for its coin: a pair, or a coin of the cross margin account.

export async function selectMarket(category: TransactionCategory): Promise<CoinChoice | undefined> {
  const found = await searchMarket(category)
  return found && { cShowName: found.currency, fShowName: found.exchange }
}

export async function selectCoin(): Promise<CoinChoice | undefined> {
  const found = await searchCrossCurrency()
  return found && { cShowName: found.coin }
}
