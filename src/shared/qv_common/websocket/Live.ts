import { reaction } from 'mobx'
import { isOnline } from 'platform/network'
import { type End, observed } from 'platform/PageState'
import { untilDone } from 'platform/timer'
import type { QVWSChannel } from 'qv_network/websocket/QVWSChannel'
import type { WsFrame, WsNetwork } from 'qv_network/websocket/WsNetwork'
import { Newest } from '../utils/Newest'

const period = 3000
const quiet = 10_000

/** Where something current comes from. */
export interface Feed<T> {
  /** Nothing on a failure. */
  ask: () => Promise<T | undefined>
  /** The news of a socket. Without it, or while the socket is shut, it is asked for every 3 s. */
  pushed?: {
    socket: WsNetwork
    /** Nothing where the answer has to come first, because the news only add to it. */
    channel: (answer?: T) => QVWSChannel | undefined
    /** Makes one of what is held and what is new. */
    read: (frame: WsFrame, held?: T) => T
  }
}

/** Runs `begin` with a state, and anew whenever that changes, until the returned end is called. */
function during(state: () => boolean, begin: (state: boolean) => End): End {
  let end: End | undefined
  const stop = reaction(
    state,
    (now) => {
      end?.()
      end = begin(now)
    },
    { fireImmediately: true },
  )
  return () => {
    stop()
    end?.()
  }
}

/**
 * Asks for what a socket tells until all of it has come, since a quiet topic takes its time, and every 3 s while the socket
 * tells nothing.
 */
export const askBeside = (socket: WsNetwork | undefined, ask: () => Promise<boolean>): End =>
  during(
    () => socket?.isTelling ?? false,
    (isTelling) => untilDone(period, async () => (await ask()) && isTelling),
  )

/**
 * Asks for what has not been told for 10 s, and every 10 s until it is: a socket that tells other things may say nothing of
 * it, or nothing that can be read. `toldAt` is on the clock of `performance.now()`.
 */
export function askWhenQuiet(toldAt: () => number, ask: () => unknown): End {
  let since = performance.now()
  let timer: ReturnType<typeof setTimeout>
  const look = () => {
    since = Math.max(since, toldAt())
    if (performance.now() - since >= quiet) {
      since = performance.now()
      ask()
    }
    timer = setTimeout(look, since + quiet - performance.now())
  }
  look()
  return () => clearTimeout(timer)
}

/**
 * Something that the exchange keeps telling: `page.whileVisible(() => [this.book], (book) => book.follow())`. Another
 * market or another step has another one, so that what comes late is written where nobody looks.
 */
export class Live<T> {
  value?: T = undefined
  /** It could not be had, and nothing has come since: what is held grows old. */
  isLost = false
  readonly #newest = new Newest()

  constructor(private readonly feed: Feed<T>) {
    observed(this)
  }

  /** Tells whether an answer came. One that was overtaken, by a later one or by a push, is dropped. */
  async load(): Promise<boolean> {
    const counts = this.#newest.ask()
    const answer = await this.feed.ask()
    if (answer === undefined) this.feed.pushed?.socket.doubt()
    if (counts()) {
      if (answer === undefined) this.isLost = true
      else this.#show(answer)
    }
    return answer !== undefined
  }

  /** Call it when the user has changed it, and then load anew: what was asked for before no longer counts. */
  change(): void {
    this.#newest.change()
  }

  #show(value: T): void {
    // Offline it is what was still on its way: nothing follows, though the socket may stay open.
    this.isLost = !isOnline()
    this.value = value
  }

  /** Keeps it current until the returned end is called. */
  follow(): End {
    const { pushed } = this.feed
    let isEnded = false
    let unsubscribe: End | undefined
    let toldAt = 0
    const subscribe = (answer?: T) => {
      const channel = isEnded || unsubscribe || !pushed?.socket.isOpen ? undefined : pushed.channel(answer)
      if (pushed && channel)
        unsubscribe = pushed.socket.addChannel(channel, (frame) => {
          this.#show(pushed.read(frame, this.value))
          toldAt = performance.now()
          this.change()
        })
    }
    const leave = () => {
      unsubscribe?.()
      unsubscribe = undefined
    }
    const ends = [
      // Each connection begins anew: what is held from before may be too old to go on from.
      during(
        () => pushed?.socket.isOpen ?? false,
        () => {
          subscribe()
          return leave
        },
      ),
      askBeside(pushed?.socket, async () => {
        const isDone = await this.load()
        if (isDone) subscribe(this.value)
        return isDone
      }),
      askWhenQuiet(
        () => toldAt,
        () => pushed?.socket.isTelling && this.load(),
      ),
    ]
    return () => {
      isEnded = true
      for (const end of ends) end()
    }
  }
}
