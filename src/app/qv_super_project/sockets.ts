import { reaction } from 'mobx'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { commonEventBus, WSSwitchState } from 'qv_common/utils/EventBus'
import { type FuturesArea, WebSocketManager } from 'qv_common/websocket/WebSocketManager'

/** The contract area that the user trades in. */
const area: FuturesArea = 'usdt'

function openAll(): void {
  WebSocketManager.openMarketSockets()
  WebSocketManager.openFuturesPublicSocket(area)
  followFuturesAccount()
}

/** The user's own contract data, if there is a user. */
export const followFuturesAccount = (): void => WebSocketManager.openFuturesPrivateSocket(area)

/** Keeps the sockets open, and opens them anew where the exchange has moved. */
export function followSockets(): void {
  openAll()
  commonEventBus.on(WSSwitchState, openAll)
  // The private one belongs to the session: it opens, changes and closes with it.
  reaction(() => QVUserInfoManager.sharedInstance.token, followFuturesAccount)
}
