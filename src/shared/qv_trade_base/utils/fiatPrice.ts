import { QVExchangeRateManager } from 'qv_common/utils/QVExchangeRateManager'
import type { MarketPrice } from '../common/MarketPrices'
import { QVTransactionConfig } from './QVTransactionConfig'

type FiatPrices = Pick<MarketPrice, 'lastRmb' | 'lastDollar'>

/** The price in the user's money as the exchange tells it, with all its digits. */
export const fiatPriceAsTold = ({ lastRmb, lastDollar }: FiatPrices): string =>
  QVTransactionConfig.shareInstance.legalType === 'cny' ? `￥${lastRmb}` : `$${lastDollar}`

/** A market's price in the user's money, with its sign. */
export function fiatPrice({ lastRmb, lastDollar }: FiatPrices): string {
  const { getToCny, getToUsd } = QVExchangeRateManager
  const [sign, price] =
    QVTransactionConfig.shareInstance.legalType === 'cny' ? ['￥', getToCny(lastRmb)] : ['$', getToUsd(lastDollar)]
  return sign + (price ?? '--')
}
