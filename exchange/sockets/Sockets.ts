import { followChats } from '../chat/line'
import type { Notice, World } from '../world/World'
import { type FuturesRequest, futuresNews } from './futures'
import { Frames, type News } from './News'
import { type SpotRequest, spotNews } from './spot'

type Send = (data: string | Uint8Array) => void

/** What a client shows to sign in on its private socket. */
export interface SocketLogin {
  token: string
  timestamp: string
  sign: string
  edition?: string
  subAccount?: { periodId: number }
}

/** The exchange's end of one client socket: it takes what the client sends. */
export interface Line {
  receive(text: string): void
  close(): void
}

/** How one kind of socket talks. */
interface Talk {
  receive(frame: object): void
  /** Sends what is new. */
  tell?(): void
  close?(): void
}

/** The exchange's end of all client sockets. A socket's path says of which kind it is. */
export class Sockets {
  readonly #frames = new Frames()
  readonly #talks = new Map<Talk, { path: string; hangUp: () => void; isSilent: boolean }>()
  /** What the paths of new sockets hold that say nothing. */
  readonly #silent = new Set<string>()

  constructor(
    private readonly world: World,
    /** The id of the user who signs in, if the login is good. */
    private readonly whoIs: (login: SocketLogin) => string | undefined,
  ) {}

  /** A client's socket. `hangUp` ends the connection from here. */
  connect(path: string, send: Send, hangUp: () => void = () => {}): Line {
    const end = { path, hangUp, isSilent: [...this.#silent].some((part) => isMeant(path, part)) }
    const talk = this.#talk(path, (data) => {
      if (!end.isSilent) send(data)
    })
    this.#talks.set(talk, end)
    return {
      receive: (text) => talk.receive(JSON.parse(text)),
      close: () => {
        if (this.#talks.delete(talk)) talk.close?.()
      },
    }
  }

  /** Tells every client what has changed. */
  tell(): void {
    this.#frames.renew()
    for (const talk of this.#talks.keys()) talk.tell?.()
  }

  /** Drops the connections whose path holds a text, all of them without one. */
  drop(part = ''): void {
    for (const { path, hangUp } of [...this.#talks.values()]) if (path.includes(part)) hangUp()
  }

  /** Keeps the connections whose path holds a text open without a word; without `only`, also those still to come. */
  silence(part = '', only?: 'open'): void {
    for (const end of this.#talks.values()) end.isSilent ||= isMeant(end.path, part)
    if (!only) this.#silent.add(part)
  }

  /** Ends all silence. */
  speak(): void {
    this.#silent.clear()
    for (const end of this.#talks.values()) end.isSilent = false
  }

  #talk(path: string, send: Send): Talk {
    const [, chatUser] = /^\/host\/events\/(\d+)$/.exec(path) ?? []
    if (chatUser) return { receive() {}, close: followChats(this.world, chatUser, send) }
    const [, area = '', kind] = /^.*?(?:\/(usdt|dq))?\/ws\/(public|private\/app)\/v1$/.exec(path) ?? []
    if (kind === 'public')
      return follow((one: FuturesRequest) => futuresNews(this.world, this.#frames, area, one), send)
    if (kind) return this.#private(send, area)
    // The socket of the second contract carries its heartbeat and nothing else.
    if (!path.endsWith('/websocket')) return { receive() {} }
    return follow(
      (one: SpotRequest) => spotNews(this.world, this.#frames, one),
      (text, { isZip }) => send(isZip ? this.#frames.zip(text) : text),
    )
  }

  /** Tells one user what changes for them, after they have signed in. Without an area it is about the competition. */
  #private(send: Send, area: string): Talk {
    let userId: string | undefined
    let isContest = !area
    const topics = new Map<string, FuturesRequest>()
    const hear = ({ userId: whose, channel, futuresAccountType, symbol, data }: Notice) => {
      if (whose !== userId) return
      const isMeant = [...topics.values()].some(
        (topic) =>
          topic.channel === channel &&
          (isContest ? 'competition' : topic.futuresAccountType) === futuresAccountType &&
          (!topic.symbol || !symbol || topic.symbol === symbol),
      )
      if (isMeant) send(JSON.stringify({ channel, data }))
    }
    this.world.listeners.add(hear)
    return {
      receive: (frame: FuturesRequest) => {
        if (frame.action === 'login') {
          const login = frame as SocketLogin
          userId = this.whoIs(login)
          isContest = !area || login.subAccount !== undefined
          send(JSON.stringify({ action: 'login', data: userId ? 'success' : 'fail' }))
        } else if (frame.action === 'subscribe' && userId) topics.set(nameOf(frame), frame)
        else if (frame.action === 'unsubscribe') topics.delete(nameOf(frame))
      },
      close: () => void this.world.listeners.delete(hear),
    }
  }
}

/** The host's own line to the chats is no socket of the exchange. */
const isMeant = (path: string, part: string) => path.includes(part) && !path.startsWith('/host/')

interface Request {
  event?: string
  action?: string
  channel?: string
}

/** Contract topics with other parameters are others. */
const nameOf = ({ channel, size, symbol, futuresAccountType }: FuturesRequest) =>
  [channel, size, symbol, futuresAccountType].filter(Boolean).join()

/** Follows the topics that a client subscribes, and sends the first frame of each at once. */
function follow<R extends Request>(
  find: (request: R) => News | undefined,
  send: (text: string, request: R) => void,
): Talk {
  const topics = new Map<string, { request: R; news: News }>()
  const show = ({ request, news }: { request: R; news: News }) => {
    for (const text of news()) send(text, request)
  }
  return {
    receive(request: R) {
      const name = nameOf(request)
      const wants = request.event === 'addChannel' || request.action === 'subscribe'
      const news = wants && find(request)
      topics.delete(name)
      if (wants && !news && name !== 'ping') console.log(`The exchange has no topic ${name}`)
      if (!news) return
      topics.set(name, { request, news })
      show({ request, news })
    },
    tell() {
      for (const topic of topics.values()) show(topic)
    },
  }
}
