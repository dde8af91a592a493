import { observed } from 'platform/PageState'
import { FuturesWebSocket } from './FuturesWebSocket'

/** The second contract's own socket, which carries a heartbeat and nothing else. */
export const DiffWebSocketService = observed(new FuturesWebSocket())
