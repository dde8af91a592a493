import { spotSymbol } from 'qv_common/utils/spotSymbol'
import { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import type { QVTransPairsModel } from 'qv_trade_base/model/QVTransPairsModel'

/** A spot market as a row of a list. */
export const marketRow = (pair: QVTransPairsModel): QVMarketPriceModel =>
  QVMarketPriceModel.of({
    symbol: spotSymbol(pair.currencyType, pair.exchangeType),
    currencyName: pair.currencyType,
    exchangeName: pair.exchangeType,
    leverMultiple: String(pair.leverMultiple),
    priceDecimal: String(pair.exchangeBixDian),
    amountDecimal: String(pair.numberBixDian),
  })
