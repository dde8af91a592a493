import { loadSettings, settings } from 'platform/settings'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import type { WsNetwork } from 'qv_network/websocket/WsNetwork'
import { QVUserInfoManager } from '../model/QVUserInfoManager'
import { WorldIpTool } from '../network/WorldIpTool'
import { LogUtil } from '../utils/LogUtil'
import { DiffWebSocketService } from './DiffWebSocketService'
import { FuturesPrivateWebSocketService } from './FuturesPrivateWebSocketService'
import { FuturesPublicWebSocketService } from './FuturesPublicWebSocketService'
import { SpotWebSocketService } from './SpotWebSocketService'

/** The contract areas as an address names them; a competition has an area without a name. */
export type FuturesArea = 'usdt' | 'dq' | ''

/** The host configuration's address, or the first one that the host supplied. */
const address = (key: string, ip: string, port: number) => defaultQVCacheManager.getForeverData(key, `${ip}:${port}`)
/** Several back ends answer there. The name before the address says which one is meant. */
const named = (name: string, place: string) => `wss://${name}.${WorldIpTool.getDomain()}@${place}`
const futuresAddress = (name: string, key: string, port: number, area: FuturesArea) =>
  named(name, address(key, settings.futuresIp, port)) + (area && `/${area}`)

/** Where the sockets are, whether they are in use, and who opens them. */
export const WebSocketManager = {
  /** Sockets are in use unless the host configuration says otherwise. */
  isOpenWs: () => defaultQVCacheManager.getForeverData('KEY_USER_SCOKET_IS_OPEN', '1') !== '0',

  getSpotAddress: () => `ws://${address('APP_SOCKET_DEFAULT_NAME', settings.futuresIp, 8004)}/websocket`,
  getDiffMarketAddress: () => `${named('diff', address('diff', settings.diffIp, 60001))}/api/m/V1_6/market/ws`,
  getFuturesPublicAddress: (area: FuturesArea) =>
    `${futuresAddress('dist', 'socket_futures_public', 8009, area)}/ws/public/v1`,
  getFuturesPrivateAddress: (area: FuturesArea) =>
    `${futuresAddress('upush', 'socket_futures_private', 8010, area)}/ws/private/app/v1`,

  /** Opens the spot and the second contract's socket, or closes them where sockets are not in use. */
  openMarketSockets: () =>
    whenReady(() => {
      open(SpotWebSocketService, WebSocketManager.getSpotAddress())
      open(DiffWebSocketService, WebSocketManager.getDiffMarketAddress())
    }),

  /** The same for public contract data. Another area is another address; what is subscribed stays so. */
  openFuturesPublicSocket: (area: FuturesArea) =>
    whenReady(() => {
      FuturesPublicWebSocketService.area = area
      open(FuturesPublicWebSocketService, WebSocketManager.getFuturesPublicAddress(area))
    }),

  /** The same for the user's own contract data. Another session opens it anew; without one it is closed. */
  openFuturesPrivateSocket: (area: FuturesArea) =>
    whenReady(() => {
      const { token } = QVUserInfoManager.sharedInstance
      if (token !== FuturesPrivateWebSocketService.token) FuturesPrivateWebSocketService.closeWS()
      if (token) open(FuturesPrivateWebSocketService, WebSocketManager.getFuturesPrivateAddress(area))
    }),
}

/** The first addresses come with the host's settings. */
function whenReady(act: () => void): void {
  loadSettings().then(act, (error) => LogUtil.e(`No socket was opened: ${error}`))
}

/** A socket that is already there, or on its way there, is left alone. */
function open(socket: WsNetwork, address: string): void {
  if (!WebSocketManager.isOpenWs()) socket.closeWS()
  else if (socket.address !== address || socket.status === 'closed') socket.initWs(address)
}
