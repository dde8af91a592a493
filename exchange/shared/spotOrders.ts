import type { Call } from '../call'
import { accountOf, type SpotOrder } from '../world/SpotOrder'

interface Wanted {
  /** The code of an account: "0" spot, "1" isolated, "2" cross margin. */
  type?: string
  /** Any of its names; '' stands for all markets. */
  market?: string
  side?: 'buy' | 'sell'
}

/** The user's orders that a list or a "cancel all" means, the newest first. */
export function ordersOf({ world, user }: Call, { type, market, side }: Wanted): SpotOrder[] {
  const wanted = market ? world.marketNamed(market) : undefined
  return world.spot
    .of(user.userId)
    .filter(
      (order) =>
        order.account === accountOf(type, order.market) &&
        (!wanted || order.market === wanted) &&
        (!side || order.side === side),
    )
}
