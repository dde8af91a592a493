import type { QVWSChannel } from 'qv_network/websocket/QVWSChannel'
import { WsNetwork } from 'qv_network/websocket/WsNetwork'

/** What the sockets of all contracts have in common. */
export class FuturesWebSocket extends WsNetwork {
  protected readonly nameMember = 'channel'
  protected readonly replacing = /^(?!All\.).*\.(Ticker|mark|DepthWhole(@.*)?)$/
  protected override readonly hasParameters = true
  protected readonly heartbeat = { action: 'ping' }

  protected frameOf({ channel, data }: QVWSChannel, subscribes: boolean): object {
    return { action: subscribes ? 'subscribe' : 'unsubscribe', channel, ...data }
  }
}
