import { reaction, runInAction } from 'mobx'
import { isOnline, watchNetwork } from 'platform/network'
import { type End, observed } from 'platform/PageState'
import { isMoving, isTouched } from 'platform/press'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { askBeside, askWhenQuiet } from 'qv_common/websocket/Live'
import type { QVWSChannel } from 'qv_network/websocket/QVWSChannel'
import type { WsFrame, WsNetwork } from 'qv_network/websocket/WsNetwork'

const period = 3000
/** So many markets are told at once while a finger moves them: all together would hold it up. */
const portion = 40

/** What is known of a market's price and its last 24 hours. "--" stands for what is not. */
export interface MarketPrice {
  last: string
  /** The price before the last move, or the same one when it has not moved for a while. */
  before: string
  lastRmb: string
  lastDollar: string
  high: string
  low: string
  vol: string
  /** In percent, without the sign. */
  riseRate: string
  turnover: string
  turnoverUsd: string
}

/** What it does not tell, or tells as '', stays as it was. */
export type PriceNews = { symbol: string } & Partial<Omit<MarketPrice, 'before'>>

/** A price from an earlier run, and when it was told, in milliseconds since 1970. */
export type KeptPrice = PriceNews & { time: number }

const noPrice: MarketPrice = {
  last: '--',
  before: '--',
  lastRmb: '--',
  lastDollar: '--',
  high: '--',
  low: '--',
  vol: '--',
  riseRate: '--',
  turnover: '--',
  turnoverUsd: '--',
}

const figures = Object.keys(noPrice).filter((name) => name !== 'before') as Exclude<keyof MarketPrice, 'before'>[]

/** Markets by their symbols. */
export interface WantedPrices {
  symbols: readonly string[]
  /** They are all the markets of this area, and cheaper to have at once. */
  area?: string
}

/** How a family of markets tells its prices. What fails gives nothing. */
export interface PriceSource {
  askSymbols(symbols: readonly string[]): Promise<readonly PriceNews[] | undefined>
  askArea(area: string): Promise<readonly PriceNews[] | undefined>
  pushed?: {
    socket: WsNetwork
    /** Nothing for what is only asked for. */
    channel(wanted: WantedPrices): QVWSChannel | undefined
    /** Whether the socket is connected to where these prices are told, if that is not always so. */
    isTold?(wanted: WantedPrices): boolean
    /** What a frame says of each market, by its symbol. It is read only when nothing newer has come meanwhile. */
    read(frame: WsFrame): Iterable<readonly [symbol: string, read: () => PriceNews]>
  }
  /** Runs when a view that showed prices has gone. */
  onLeave?(): void
}

class Held {
  price = noPrice
  /** Counts what was told, so that an answer which was overtaken changes nothing. */
  turn = 0
  /** In milliseconds since 1970. */
  toldAt = 0
  /** The same on the clock of `performance.now()`, which nobody sets. */
  heardAt = 0
  movedAt = 0

  constructor() {
    observed(this)
  }
}

/**
 * The live prices of a family of markets, one for the whole client: each view reads them here, and whatever is shown in
 * several places is asked for once.
 */
export class MarketPrices {
  /** They could not be had, and nothing has come since: what is shown grows old. */
  isLost = false
  private wanted: readonly WantedPrices[] = []
  readonly #held = new Map<string, Held>()
  #turn = 0
  /** What was pushed and is not shown yet. */
  readonly #news = new Map<string, { turn: number; read: () => PriceNews }>()
  #isTelling = false
  #toldAt = 0
  #stopAsking?: End
  /** What the socket tells is asked for once, since a quiet market takes its time. */
  #answered = new WeakSet<WantedPrices>()

  constructor(private readonly source: PriceSource) {
    observed(this)
    reaction(
      () => this.wanted,
      (wanted, before = []) => {
        // Those who leave change nothing for the others.
        if (wanted.length && wanted.every((one) => before.includes(one))) return
        this.#stopAsking?.()
        this.#stopAsking = wanted.length ? askBeside(source.pushed?.socket, () => this.#askOpen()) : undefined
      },
      // Those who come and go together make one change. The first may already be there, when they have made this object.
      { delay: 1, fireImmediately: true },
    )
    watchNetwork(() => this.wanted.length && void this.reload())
  }

  #isPushed(wanted: WantedPrices): boolean {
    const { pushed } = this.source
    return !!pushed?.socket.isTelling && !!pushed.channel(wanted) && pushed.isTold?.(wanted) !== false
  }

  of(symbol: string): MarketPrice {
    return this.#find(symbol).price
  }

  #find(symbol: string): Held {
    const held = this.#held.get(symbol) ?? new Held()
    this.#held.set(symbol, held)
    return held
  }

  /** Keeps these prices current until the returned end is called. */
  follow(wanted: WantedPrices): End {
    const { pushed } = this.source
    this.wanted = [...this.wanted, wanted]
    const channel = pushed?.channel(wanted)
    const unsubscribe =
      channel &&
      pushed?.socket.addChannel(channel, (frame) => {
        // Another place may have a market of the same name.
        if (pushed.isTold?.(wanted) === false) return
        const turn = ++this.#turn
        const news = [...pushed.read(frame)]
        for (const [symbol, read] of news) this.#news.set(symbol, { turn, read })
        // Offline it is what was still on its way: nothing follows, though the socket may stay open.
        this.isLost = !isOnline()
        if (!this.#isTelling) {
          this.#isTelling = true
          queueMicrotask(() => this.#tellNews())
        }
      })
    const stopAsking = askWhenQuiet(
      () => Math.max(...wanted.symbols.map((symbol) => this.#held.get(symbol)?.heardAt ?? 0)),
      () => this.#isPushed(wanted) && this.#ask([wanted]),
    )
    return () => {
      this.wanted = this.wanted.filter((one) => one !== wanted)
      if (!this.wanted.length) this.isLost = false
      unsubscribe?.()
      stopAsking()
      this.source.onLeave?.()
    }
  }

  /** Asks at once for everything that is followed, and tells whether all of it came. */
  reload(): Promise<boolean> {
    return this.#ask(this.wanted)
  }

  /** Asks for what the socket does not tell, or has yet to tell, and says whether nothing of that is left. */
  async #askOpen(): Promise<boolean> {
    if (!this.source.pushed?.socket.isTelling) this.#answered = new WeakSet()
    const isOpen = (one: WantedPrices) => !this.#answered.has(one)
    const open = this.wanted.filter(isOpen)
    if (open.length) await this.#ask(open)
    return !this.wanted.some(isOpen)
  }

  async #ask(wanted: readonly WantedPrices[]): Promise<boolean> {
    const { source } = this
    const turn = ++this.#turn
    const areas = new Set(wanted.flatMap(({ area }) => area ?? []))
    const inAreas = new Set(wanted.flatMap(({ area, symbols }) => (area === undefined ? [] : symbols)))
    const others = new Set(wanted.flatMap(({ symbols }) => symbols.filter((one) => !inAreas.has(one))))
    const requests = [...areas].map((area) => source.askArea(area))
    if (others.size) requests.push(source.askSymbols([...others]))
    const answers = await Promise.all(requests)
    this.take(
      answers.flatMap((news = []) => news),
      turn,
    )
    const isDone = !answers.includes(undefined)
    if (isDone || turn === this.#turn) this.isLost = !isDone || !isOnline()
    if (!isDone) {
      source.pushed?.socket.doubt()
      return false
    }
    for (const one of wanted) if (this.#isPushed(one)) this.#answered.add(one)
    return true
  }

  /** When the market's price was told, to be kept with it. */
  timeOf(symbol: string): number {
    return this.#find(symbol).toldAt
  }

  /** Takes over prices that were kept, each unless a newer one is known. */
  begin(kept: readonly KeptPrice[]): void {
    runInAction(() => {
      for (const one of kept) {
        const held = this.#find(one.symbol)
        if (held.turn || one.time < held.toldAt) continue
        held.price = noPrice
        this.#tell(one, 0)
        held.toldAt = one.time
      }
    })
  }

  /** `turn` is that of the question which the news answer. */
  take(news: readonly PriceNews[], turn = ++this.#turn): void {
    runInAction(() => {
      for (const one of news) this.#tell(one, turn)
    })
  }

  #tellNews(): void {
    // Nobody reads a price that moves by, and drawing it would hold the finger up.
    if (isMoving() && performance.now() - this.#toldAt < period) {
      setTimeout(() => this.#tellNews(), 50)
      return
    }
    let left = isTouched() ? portion : Infinity
    runInAction(() => {
      for (const [symbol, { turn, read }] of this.#news) {
        if (!left--) break
        this.#news.delete(symbol)
        try {
          this.#tell(read(), turn)
        } catch (error) {
          console.warn(`${symbol}: dropped a price, ${error}`)
        }
      }
    })
    this.#isTelling = this.#news.size > 0
    if (this.#isTelling) setTimeout(() => this.#tellNews(), 20)
    else this.#toldAt = performance.now()
  }

  #tell(news: PriceNews, turn: number): void {
    const held = this.#find(news.symbol)
    if (turn < held.turn) return
    held.turn = turn
    held.toldAt = Date.now()
    held.heardAt = performance.now()
    const old = held.price
    const changed = figures.filter((name) => news[name] && news[name] !== old[name])
    const hasSettled = old.before !== old.last && performance.now() - held.movedAt >= period
    // The same object stays, so that its row is not drawn again.
    if (!changed.length && !hasSettled) return
    const price = { ...old }
    for (const name of changed) price[name] = news[name] ?? ''
    if (changed.includes('last')) {
      price.before = old.last === '--' ? price.last : old.last
      held.movedAt = performance.now()
    } else if (hasSettled) price.before = price.last
    held.price = price
  }
}

/** The colour of what a price has just done. */
export function priceColour({ last, before }: MarketPrice, neutral = 'text-white02'): string {
  if (!StringUtil.isNum(last) || !StringUtil.isNum(before)) return neutral
  if (StringUtil.greaterThanDecStr(last, before)) return 'text-up'
  return StringUtil.greaterThanDecStr(before, last) ? 'text-down' : neutral
}
