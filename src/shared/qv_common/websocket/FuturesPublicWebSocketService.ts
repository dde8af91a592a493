import { observed } from 'platform/PageState'
import { FuturesWebSocket } from './FuturesWebSocket'
import type { FuturesArea } from './WebSocketManager'

/** The socket of public contract data, also for the second contract. */
class FuturesPublicWebSocket extends FuturesWebSocket {
  /** The one whose prices it tells. */
  area: FuturesArea = ''
}

export const FuturesPublicWebSocketService = observed(new FuturesPublicWebSocket())
