import { QVTransPairsModel } from 'qv_trade_base/model/QVTransPairsModel'

const minute = 60_000

/** A coin that is being launched: `launch` until it trades freely, `halted` while a leap of its price has stopped it. */
export type LaunchPhase = 'none' | 'launch' | 'halted'

/** Those on the white list trade from the start, without the limits of a launch. */
export function launchPhase(pair: QVTransPairsModel): LaunchPhase {
  if (pair.isWhiteUser || !QVTransPairsModel.isRocketMarket(pair)) return 'none'
  const now = Date.now()
  const isHalted = now < pair.preStopTime + 50 * minute && pair.openTime > now + 10 * minute
  return isHalted ? 'halted' : 'launch'
}
