import { runInAction } from 'mobx'
import { openSocket } from 'platform/http'
import { readJson } from 'platform/json'
import { untilLoaded } from 'platform/network'
import type { End } from 'platform/PageState'
import { isTouched } from 'platform/press'
import { type QVWSChannel, withAddChannel, withRemoveChannel } from './QVWSChannel'

export type WsFrame = Record<string, unknown>

interface Reader {
  channel: QVWSChannel
  receive: (frame: WsFrame) => void
}
interface Topic {
  /** One, or several with other parameters. */
  subscribed: readonly QVWSChannel[]
  readonly readers: Set<Reader>
  waiting: WsFrame[]
}

const isSame = (one: QVWSChannel, other: QVWSChannel) => JSON.stringify(one.data) === JSON.stringify(other.data)

const utf8 = new TextDecoder()
let unzipping: ReturnType<typeof loadUnzip> | undefined

async function loadUnzip() {
  let code!: typeof import('fflate')
  await untilLoaded(async () => {
    code = await import('fflate')
    return true
  })
  return code
}

/** Its code comes with the first frame that needs it: no start waits for that. */
async function unzip(data: ArrayBuffer): Promise<string> {
  unzipping ??= loadUnzip()
  return utf8.decode((await unzipping).gunzipSync(new Uint8Array(data)))
}
const pingPeriod = 3000
const silence = 9000
/** Ten times a second is more often than anyone reads, and twice while a finger moves what they read. */
const gatherPeriod = () => (isTouched() ? 500 : 100)

/**
 * One socket and everything that is subscribed on it. It opens again by itself, and then renews all subscriptions, also
 * those made while it was down.
 */
export abstract class WsNetwork {
  /** It is `open` when frames may come: for a socket with a log-in only after that. */
  status: 'closed' | 'connecting' | 'open' = 'closed'
  /** It has said nothing for a while. The markets may be quiet, or the line dead without anyone being told. */
  private isSilent = false
  /** The address to keep a connection to. */
  address = ''
  #socket?: WebSocket
  #again?: ReturnType<typeof setTimeout>
  #ping?: ReturnType<typeof setInterval>
  #gathering?: ReturnType<typeof setTimeout>
  /** When the last frame came. */
  #heardAt = 0
  readonly #topics = new Map<string, Topic>()

  /** The member of a frame that names its channel. */
  protected abstract readonly nameMember: string
  protected abstract readonly heartbeat: object
  /** The channels whose newest frame says everything that the older ones said. */
  protected abstract readonly replacing: RegExp
  protected readonly reconnectPeriod: number = 5000
  /** The parameters of a channel say what it tells, not only where it begins. */
  protected readonly hasParameters: boolean = false

  /** What is sent to subscribe a channel, or to end that. */
  protected abstract frameOf(channel: QVWSChannel, subscribes: boolean): object

  get isOpen(): boolean {
    return this.status === 'open'
  }

  /** Whether what it tells can be relied on: else its news have to be asked for, too. */
  get isTelling(): boolean {
    return this.isOpen && !this.isSilent
  }

  /** Connects to an address, and keeps connected to it. */
  initWs(address: string): void {
    this.address = address
    this.#connect()
  }

  /** Takes a new connection for one that may be dead. What is closed stays closed. */
  reconnect(): void {
    if (this.address) this.#connect()
  }

  /** Call it when what was asked for instead does not come either: then a silent line is dead, not quiet. */
  doubt(): void {
    if (this.isOpen && this.isSilent) this.#connect()
  }

  /** Ends the connection until `initWs`. What is subscribed stays so. */
  closeWS(): void {
    this.address = ''
    this.#leave()
  }

  /** Hands a channel's frames on until the returned end is called. */
  addChannel(channel: QVWSChannel, receive: (frame: WsFrame) => void): End {
    const reader = { channel, receive }
    const topic = this.#topics.get(channel.channel)
    if (topic) {
      topic.readers.add(reader)
      const [first = channel] = topic.subscribed
      const merged = withAddChannel(first, channel)
      if (merged) this.#replace(topic, first, [merged])
      else if (this.hasParameters && !topic.subscribed.some((one) => isSame(one, channel))) {
        topic.subscribed = [...topic.subscribed, channel]
        if (this.isOpen) this.send(this.frameOf(channel, true))
      }
    } else {
      this.#topics.set(channel.channel, { subscribed: [channel], readers: new Set([reader]), waiting: [] })
      if (this.isOpen) this.send(this.frameOf(channel, true))
    }
    return () => this.#removeChannel(reader)
  }

  protected send(frame: object): void {
    this.#socket?.send(JSON.stringify(frame))
  }

  /** The connection stands. */
  protected onConnect(): void {
    this.begin()
  }

  /** Sees every frame before the readers do. */
  protected onReceiveData(_frame: WsFrame): void {}

  /** Tells later whether the connection is still the present one. */
  protected connection(): () => boolean {
    const socket = this.#socket
    return () => socket !== undefined && this.#socket === socket
  }

  /** The connection stands, but nothing may be sent before `begin`. */
  protected pause(): void {
    clearInterval(this.#ping)
    this.status = 'connecting'
  }

  /** Gives the connection up and makes another one after a while. */
  protected reconnectLater(): void {
    this.#leave()
    this.#again = setTimeout(() => this.#connect(), this.reconnectPeriod)
  }

  /** Subscribes everything and starts the heartbeat. */
  protected begin(): void {
    this.status = 'open'
    this.#hear()
    for (const { subscribed } of this.#topics.values())
      for (const channel of subscribed) this.send(this.frameOf(channel, true))
    clearInterval(this.#ping)
    this.#ping = setInterval(() => {
      this.send(this.heartbeat)
      this.isSilent = performance.now() - this.#heardAt >= silence
    }, pingPeriod)
  }

  #connect(): void {
    this.#leave()
    this.status = 'connecting'
    // A connection that does not come about in time is given up for a new one.
    this.#again = setTimeout(() => this.#connect(), this.reconnectPeriod)
    const socket = openSocket(this.address)
    this.#socket = socket
    socket.onopen = () => {
      clearTimeout(this.#again)
      this.onConnect()
    }
    socket.onmessage = ({ data }) => this.#receive(data)
    socket.onclose = () => this.reconnectLater()
  }

  /** Lets go of the present connection; whatever it still reports is not heard. */
  #leave(): void {
    clearTimeout(this.#again)
    clearInterval(this.#ping)
    clearTimeout(this.#gathering)
    this.#gathering = undefined
    for (const topic of this.#topics.values()) topic.waiting = []
    const socket = this.#socket
    this.#socket = undefined
    this.status = 'closed'
    if (!socket) return
    socket.onopen = socket.onmessage = socket.onclose = null
    socket.close()
  }

  #removeChannel(reader: Reader): void {
    const { channel } = reader
    const topic = this.#topics.get(channel.channel)
    if (!topic?.readers.delete(reader)) return
    if (topic.readers.size === 0) {
      this.#topics.delete(channel.channel)
      if (this.isOpen) this.send(this.frameOf(channel, false))
      return
    }
    const staying = [...topic.readers].map((other) => other.channel)
    const [first = channel] = topic.subscribed
    const reduced = withRemoveChannel(first, channel, staying)
    if (reduced) this.#replace(topic, channel, [reduced])
    else if (this.hasParameters && !staying.some((one) => isSame(one, channel))) {
      const left = topic.subscribed.filter((one) => !isSame(one, channel))
      this.#replace(topic, channel, left)
    }
  }

  /** What stays is subscribed again: the exchange may have ended all that has the same name. */
  #replace(topic: Topic, ended: QVWSChannel, subscribed: readonly QVWSChannel[]): void {
    topic.subscribed = subscribed
    if (!this.isOpen) return
    this.send(this.frameOf(ended, false))
    for (const channel of subscribed) this.send(this.frameOf(channel, true))
  }

  #hear(): void {
    this.isSilent = false
    this.#heardAt = performance.now()
  }

  async #receive(data: string | ArrayBuffer): Promise<void> {
    this.#hear()
    const isPresent = this.connection()
    try {
      const text = typeof data === 'string' ? data : await unzip(data)
      if (!isPresent()) return
      const frame = readJson(text) as WsFrame
      this.onReceiveData(frame)
      const name = String(frame[this.nameMember])
      const topic = this.#topics.get(name)
      if (!topic) return
      if (this.replacing.test(name)) topic.waiting = [frame]
      else topic.waiting.push(frame)
    } catch (error) {
      console.warn(`Dropped a frame: ${error}`)
      return
    }
    this.#gathering ??= setTimeout(() => this.#handOut(), gatherPeriod())
  }

  #handOut(): void {
    this.#gathering = undefined
    this.#show([...this.#topics].filter(([, { waiting }]) => waiting.length))
  }

  /**
   * What was gathered is shown together. While a finger moves something each topic has a frame of its own: all of them at
   * once would hold up a slow phone.
   */
  #show(topics: [name: string, Topic][]): void {
    runInAction(() => {
      for (const [name, topic] of topics.splice(0, isTouched() ? 1 : topics.length))
        for (const frame of topic.waiting.splice(0))
          for (const reader of [...topic.readers])
            try {
              if (topic.readers.has(reader)) reader.receive(frame)
            } catch (error) {
              console.warn(`${name}: dropped a frame, ${error}`)
            }
    })
    if (topics.length) setTimeout(() => this.#show(topics), 20)
  }
}
