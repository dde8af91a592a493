import { observed } from 'platform/PageState'
import type { WsFrame } from 'qv_network/websocket/WsNetwork'
import { QVUserInfoManager } from '../model/QVUserInfoManager'
import { FuturesNetworkTool } from '../network/FuturesNetworkTool'
import { FuturesWebSocket } from './FuturesWebSocket'

/** The socket of a user's own orders, positions and balances. It is open once the user is signed in on it. */
class FuturesPrivateWebSocket extends FuturesWebSocket {
  /** The session that it was opened for. */
  token = ''
  protected override readonly reconnectPeriod = 15000
  /** The competition whose account it tells about. */
  #periodId?: number
  /** The exchange has asked for another log-in since the last that it took. */
  #isAskedAgain = false

  override initWs(address: string): void {
    this.token = QVUserInfoManager.sharedInstance.token
    this.#periodId = undefined
    super.initWs(address)
  }

  /** Turns it to the user's account for a competition. What is subscribed goes on there. */
  enterCompetition(periodId: number): Promise<void> {
    this.#periodId = periodId
    return this.#login()
  }

  protected override onConnect(): void {
    if (QVUserInfoManager.sharedInstance.token) void this.#login()
  }

  async #login(): Promise<void> {
    const isCurrent = this.connection()
    const login = await FuturesNetworkTool.getWsRequestData(this.#periodId)
    if (isCurrent()) this.send({ action: 'login', ...login })
  }

  protected override onReceiveData({ action, data, errorCode }: WsFrame): void {
    if (String(errorCode) === '14002') this.#loginAgain()
    else if (action === 'login') {
      this.#isAskedAgain = false
      if (data === 'success') this.begin()
      // A user without a contract account. It is opened again when there is one.
      else this.closeWS()
    }
  }

  /** Once at once; an exchange that goes on asking would keep both ends busy. */
  #loginAgain(): void {
    if (this.#isAskedAgain) this.reconnectLater()
    else {
      this.#isAskedAgain = true
      this.pause()
      void this.#login()
    }
  }
}

export const FuturesPrivateWebSocketService = observed(new FuturesPrivateWebSocket())
