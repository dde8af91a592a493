import { reaction } from 'mobx'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { commonEventBus, WSSwitchState } from 'qv_common/utils/EventBus'
import { WebSocketManager } from 'qv_common/websocket/WebSocketManager'
import { areas } from 'qv_futures/common/areas'
import { QvFuturesProvider } from 'qv_futures/common/QvFuturesProvider'

/** The contract area that the user looks at. */
const area = () => areas[QvFuturesProvider.shareInstance.areaType].path

function openAll(): void {
  WebSocketManager.openMarketSockets()
  followArea()
}

function followArea(): void {
  WebSocketManager.openFuturesPublicSocket(area())
  followFuturesAccount()
}

/** The user's own contract data, if there is a user. */
export const followFuturesAccount = (): void => WebSocketManager.openFuturesPrivateSocket(area())

/** Keeps the sockets open, and opens them anew where the exchange has moved. */
export function followSockets(): void {
  openAll()
  commonEventBus.on(WSSwitchState, openAll)
  reaction(area, followArea)
  // The private one belongs to the session: it opens, changes and closes with it.
  reaction(() => QVUserInfoManager.sharedInstance.token, followFuturesAccount)
}
