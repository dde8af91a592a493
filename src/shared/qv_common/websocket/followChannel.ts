import type { PageState } from 'platform/PageState'
import { every } from 'platform/timer'
import type { QVWSChannel } from 'qv_network/websocket/QVWSChannel'
import type { WsFrame, WsNetwork } from 'qv_network/websocket/WsNetwork'
import { SpotWebSocketService } from './SpotWebSocketService'

interface Source {
  channel: QVWSChannel
  receive: (frame: WsFrame) => void
  poll: () => Promise<unknown>
}

/** Keeps a page's data current while it is in view: pushed while the socket is open, else asked for every 3 s. */
export function followChannel<T extends unknown[]>(
  page: PageState,
  about: () => [...T],
  source: (...about: NoInfer<T>) => Source,
  socket: WsNetwork = SpotWebSocketService,
): void {
  page.whileVisible(
    () => [socket.isOpen, ...about()],
    (isOpen, ...now) => {
      const { channel, receive, poll } = source(...(now as T))
      return isOpen ? socket.addChannel(channel, receive) : every(3000, poll)
    },
  )
}
