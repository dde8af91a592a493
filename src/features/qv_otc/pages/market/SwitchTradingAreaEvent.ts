import { EventBus } from 'qv_common/utils/EventBus'
import type { Side } from '../../model/OtcMarkets'

/** All offers, or trading at once. */
export type TradingArea = 'p2p' | 'express'

export const otcEventBus = new EventBus()

/** An open market page turns to an area, and there to a side and a coin if they are named. */
export class SwitchTradingAreaEvent {
  constructor(
    readonly area: TradingArea,
    readonly side?: Side,
    readonly coin?: string,
  ) {}
}
