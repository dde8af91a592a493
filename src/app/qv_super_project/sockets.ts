import { reaction } from 'mobx'
import { watchLifecycle } from 'platform/lifecycle'
import { watchNetwork } from 'platform/network'
import { elapsed } from 'platform/now'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { commonEventBus, WSSwitchState } from 'qv_common/utils/EventBus'
import { DiffWebSocketService } from 'qv_common/websocket/DiffWebSocketService'
import { FuturesPrivateWebSocketService } from 'qv_common/websocket/FuturesPrivateWebSocketService'
import { FuturesPublicWebSocketService } from 'qv_common/websocket/FuturesPublicWebSocketService'
import { SpotWebSocketService } from 'qv_common/websocket/SpotWebSocketService'
import { WebSocketManager } from 'qv_common/websocket/WebSocketManager'
import { areas } from 'qv_futures/model/areas'
import { QvFuturesProvider } from 'qv_futures/stores/QvFuturesProvider'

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

const sockets = [
  SpotWebSocketService,
  DiffWebSocketService,
  FuturesPublicWebSocketService,
  FuturesPrivateWebSocketService,
]

/** A phone that changes its network, or sleeps, leaves connections behind that seem to stand and bring nothing. */
function replaceDeadLines(): void {
  const reconnect = () => {
    for (const socket of sockets) socket.reconnect()
  }
  watchNetwork((isOnline) => isOnline && reconnect())
  let leftAt = Date.now()
  watchLifecycle((state) => {
    if (state === 'paused') leftAt = Date.now()
    else if (elapsed(leftAt) > 10_000) reconnect()
  })
}

/** Keeps the sockets open, and opens them anew where the exchange has moved. */
export function followSockets(): void {
  openAll()
  replaceDeadLines()
  commonEventBus.on(WSSwitchState, openAll)
  reaction(area, followArea)
  // The private one belongs to the session: it opens, changes and closes with it.
  reaction(() => QVUserInfoManager.sharedInstance.token, followFuturesAccount)
}
