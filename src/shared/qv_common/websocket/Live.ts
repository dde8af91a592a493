import { reaction } from 'mobx'
import { isOnline } from 'platform/network'
import { type End, observed } from 'platform/PageState'
import { every, untilDone } from 'platform/timer'
import type { QVWSChannel } from 'qv_network/websocket/QVWSChannel'
import type { WsFrame, WsNetwork } from 'qv_network/websocket/WsNetwork'

const period = 3000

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
 * Something that the exchange keeps telling: `page.whileVisible(() => [this.book], (book) => book.follow())`. Another
 * market or another step has another one, so that what comes late is written where nobody looks.
 */
export class Live<T> {
  value?: T = undefined
  /** It could not be had, and nothing has come since: what is held grows old. */
  isLost = false
  #asked = 0
  #shown = 0

  constructor(private readonly feed: Feed<T>) {
    observed(this)
  }

  /** Tells whether an answer came. One that was overtaken, by a later one or by a push, is dropped. */
  async load(): Promise<boolean> {
    const turn = ++this.#asked
    const answer = await this.feed.ask()
    if (turn > this.#shown) {
      this.isLost = answer === undefined
      if (answer !== undefined) this.#show(answer, turn)
    }
    return answer !== undefined
  }

  /** Keeps it current until the returned end is called. */
  follow(): End {
    return during(
      () => this.feed.pushed?.socket.isOpen ?? false,
      (isOpen) => (isOpen ? this.#subscribe() : every(period, () => this.load())),
    )
  }

  #show(value: T, turn: number): void {
    this.#shown = turn
    // Offline it is what was still on its way: nothing follows, though the socket may stay open.
    this.isLost = !isOnline()
    this.value = value
  }

  /** It is asked for as well: a quiet topic takes its time to tell anything, and a dead line never does. */
  #subscribe(): End {
    const { pushed } = this.feed
    let isEnded = false
    let unsubscribe: End | undefined
    const subscribe = (answer?: T) => {
      const channel = isEnded || unsubscribe ? undefined : pushed?.channel(answer)
      if (pushed && channel)
        unsubscribe = pushed.socket.addChannel(channel, (frame) =>
          this.#show(pushed.read(frame, this.value), ++this.#asked),
        )
    }
    subscribe()
    const stopAsking = during(
      () => pushed?.socket.isSilent ?? false,
      (isSilent) =>
        untilDone(period, async () => {
          const isDone = await this.load()
          // What is held from before may be too old to go on from.
          if (isDone) subscribe(this.value)
          return isDone && !isSilent
        }),
    )
    return () => {
      isEnded = true
      stopAsking()
      unsubscribe?.()
    }
  }
}
