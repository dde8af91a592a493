import type { Product } from '../world/Wealth'

/** What can be saved, with what a year brings in percent. */
export const savings: readonly Product[] = [
  { id: 1, coin: 'USDT', yearRate: '3.5' },
  { id: 2, coin: 'BTC', yearRate: '1.2' },
  { id: 3, coin: 'ETH', yearRate: '2' },
  { id: 4, coin: 'QV', yearRate: '6.8' },
]
