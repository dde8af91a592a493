import { observed } from 'platform/PageState'
import { Newest } from './Newest'

/** A value that is asked for, now and anew. Another coin, filter or user has another one. */
export class Loaded<T> {
  /** Nothing until it has come. */
  value?: T = undefined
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
    const hasCome = await this.#newest.load(this.ask, (value) => {
      this.value = value
    })
    this.failed = !hasCome
    return hasCome
  }

  /** After a change, or when there may have been one: what was asked for before no longer counts. */
  readonly renew = (): Promise<boolean> => {
    this.#newest.change()
    return this.load()
  }

  /** Where an old value would mislead, such as a balance after a payment: it is unknown until it is asked for anew. */
  forget(): void {
    this.value = undefined
    this.#newest.change()
  }
}
