import { observed } from 'platform/PageState'
import { moneyMoves } from '../network/moneyMoves'
import { Newest } from './Newest'

/** A value that is asked for, now and anew. Another coin, filter or user has another one. */
export class Loaded<T> {
  /** With the count of moves at which it was asked for. */
  protected held?: { value: T; moves: number } = undefined
  /** The last request failed; what had come before it stays. */
  failed = false
  readonly #newest = new Newest()
  #running?: Promise<boolean>

  /** `ask` gives nothing on a failure. */
  constructor(
    private readonly ask: () => Promise<T | undefined>,
    value?: T,
  ) {
    this.value = value
    observed(this)
  }

  /** Nothing until it has come. */
  get value(): T | undefined {
    return this.held?.value
  }
  set value(value: T | undefined) {
    this.held = value === undefined ? undefined : { value, moves: moneyMoves.count }
  }

  /** Tells whether it came. */
  readonly load = (): Promise<boolean> => {
    this.#running = this.#load()
    return this.#running
  }

  /** Ends with the last request, whoever has sent it. */
  async settled(): Promise<void> {
    await this.#running
  }

  async #load(): Promise<boolean> {
    const moves = moneyMoves.count
    const hasCome = await this.#newest.load(this.ask, (value) => {
      this.held = { value, moves }
    })
    this.failed = !hasCome
    return hasCome
  }

  /** After a change, or when there may have been one: what was asked for before no longer counts. */
  readonly renew = (): Promise<boolean> => {
    this.#newest.change()
    return this.load()
  }
}

/** What payments change: unknown from then on until it has come anew. An old balance would invite a second payment. */
export class Balance<T> extends Loaded<T> {
  /** What was asked for before a payment is unknown by itself. All else counts: the user may wait for it to pay. */
  override readonly renew = this.load

  override get value(): T | undefined {
    return this.held?.moves === moneyMoves.count ? this.held.value : undefined
  }
  override set value(value: T | undefined) {
    super.value = value
  }
}
