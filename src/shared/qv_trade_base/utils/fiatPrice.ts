import { QVExchangeRateManager } from 'qv_common/utils/QVExchangeRateManager'
import type { MarketPrice } from '../common/MarketPrices'
import { QVTransactionConfig } from './QVTransactionConfig'

/** A market's price in the user's money, with its sign. */
export function fiatPrice({ lastRmb, lastDollar }: Pick<MarketPrice, 'lastRmb' | 'lastDollar'>): string {
  const { getToCny, getToUsd } = QVExchangeRateManager
  const [sign, price] =
    QVTransactionConfig.shareInstance.legalType === 'cny' ? ['￥', getToCny(lastRmb)] : ['$', getToUsd(lastDollar)]
  return sign + (price ?? '--')
}
