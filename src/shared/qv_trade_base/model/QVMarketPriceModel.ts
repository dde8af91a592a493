import type { MarketTradeType } from 'qv_common/utils/MarketTradeType'

/** A row of a market list, joined from a market, its ticker and the user's favourites. "--" stands for what is not known. */
export interface QVMarketPriceModel {
  symbol: string
  currencyName: string
  exchangeName: string
  leverMultiple: string
  currentPrice: string
  lastPrice: string
  vol: string
  riseRate: string
  lastRmb: string
  lastDollar: string
  turnover: string
  turnoverUsd: string
  /** It is one of the user's favourites. */
  isOptional: boolean
  isVisible: boolean
  iconUrl: string
  currencyCName: string
  currencyEName: string
  currencyHKName: string
  priceDecimal: string
  amountDecimal: string
  marketTradeType: MarketTradeType
  zonesType: string
  /** 1 where isolated margin is offered. */
  lever: number
}

const unknown: QVMarketPriceModel = {
  symbol: '--',
  currencyName: '--',
  exchangeName: '--',
  leverMultiple: '--',
  currentPrice: '--',
  lastPrice: '--',
  vol: '--',
  riseRate: '--',
  lastRmb: '--',
  lastDollar: '--',
  turnover: '--',
  turnoverUsd: '--',
  isOptional: false,
  isVisible: true,
  iconUrl: '',
  currencyCName: '',
  currencyEName: '',
  currencyHKName: '',
  priceDecimal: '8',
  amountDecimal: '8',
  marketTradeType: 'spot',
  zonesType: '',
  lever: 0,
}

export const QVMarketPriceModel = {
  /** From what is known, or from a list that was kept. */
  of: (known: Partial<QVMarketPriceModel>): QVMarketPriceModel => ({ ...unknown, ...known }),
}
