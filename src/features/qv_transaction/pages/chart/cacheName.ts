import type { KLineSource } from 'qv_trade_base/kline/KLineSource'

/** Under which values of a market are kept. A contract may have the coins of a spot market. */
export const cacheName = ({ family, area = '', currency, exchange }: KLineSource): string =>
  `${family === 'spot' ? '' : family}${area}${currency}${exchange}`
