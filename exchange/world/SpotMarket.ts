import { Market } from './Market'

/** The launch of a new coin: until `end`, orders stay within these limits. */
export interface Launch {
  end: number
  openTime: number
  preStopTime?: number
  maxBuy: string
  maxSell: string
  /** What a buyer must hold of the platform coin. */
  hold: string
  highest: string
  lowest: string
}

export class SpotMarket extends Market {
  /** Offered with isolated and cross margin. */
  hasMargin = false
  isHidden = false
  /** Has neither ticker nor bars. */
  isSilent = false
  /** Its price never moves by itself. */
  isSteady = false
  launch?: Launch

  /** tnxbtcusdt */
  get symbol(): string {
    return `tnx${this.coin}${this.quote}`.toLowerCase()
  }
  /** BTC/USDT */
  get name(): string {
    return `${this.coin}/${this.quote}`
  }
}
