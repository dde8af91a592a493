import { asTextOrEmpty, record } from 'platform/read'
import { showQVEDialog } from 'qv_common/navigator/QVNavigator'
import type { QVFuturesResponse } from 'qv_common/network/FuturesGeneral'
import { contestCodes } from '../../calls/FuturesTradeRemoteService'

const begins = record({ serverTime: asTextOrEmpty })

/** Shows how a trading competition stands where an order was refused for that, and tells whether it was. */
export function explainContest({ code, data }: QVFuturesResponse<unknown>): boolean {
  const waits = code === contestCodes.waits
  if (!waits && code !== contestCodes.ended) return false
  void showQVEDialog('FuturesCompetitionDialog', async (close) => {
    const { FuturesCompetitionDialog } = await import('./FuturesCompetitionDialog')
    const startTime = waits ? Number(begins(data ?? {}).serverTime) : 0
    return <FuturesCompetitionDialog startTime={startTime} status={waits ? 0 : 2} hasTicket close={() => close()} />
  })
  return true
}
