import { observed } from 'platform/PageState'
import type { QVWSChannel } from 'qv_network/websocket/QVWSChannel'
import { WsNetwork } from 'qv_network/websocket/WsNetwork'

/** The socket of spot market data. */
class SpotWebSocket extends WsNetwork {
  protected readonly nameMember = 'ch'
  protected readonly replacing = /^(top_single|dish)_/
  protected readonly heartbeat = { binary: false, isZip: false, event: 'addChannel', channel: 'ping' }

  protected frameOf({ channel, data }: QVWSChannel, subscribes: boolean): object {
    return { binary: true, isZip: true, event: subscribes ? 'addChannel' : 'removeChannel', channel, ...data }
  }
}

export const SpotWebSocketService = observed(new SpotWebSocket())
