import type { Method } from '../call'
import { plain } from '../shared/valuation'
import { feeRate } from '../world/SpotOrders'

/** What a trade costs by the trader's VIP level: here the same for all. */
export const getVipLevelRate: Method = () =>
  Array.from({ length: 11 }, (_, vipLevel) => ({ vipLevel, rate: plain(feeRate) }))
