import { observed } from 'platform/PageState'
import { FuturesWebSocket } from './FuturesWebSocket'

/** The socket of public contract data, also for the second contract. */
export const FuturesPublicWebSocketService = observed(new FuturesWebSocket())
