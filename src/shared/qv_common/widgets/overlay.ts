import { observed } from 'platform/PageState'

export type ToastType = 'normal' | 'success' | 'failed'

interface Content {
  kind: 'toast' | 'loading' | 'progress'
  text: string
  toastType?: ToastType
  /** How much is done, 0 to 1. */
  process?: number
}

type Signs = Map<object, Content>

/** The busy sign of who does not count: it ends with the next message, or when all is dismissed. */
const uncounted = {}

/**
 * The one place for short messages and the busy sign. Steps that the user waits for may lie inside one another: the sign
 * stays until the last has ended, and a message only takes its place for a time.
 */
class Overlay {
  shown = false
  /** Stays while it fades out. */
  content: Content = { kind: 'toast', text: '' }
  /** What the sign says of each step that runs. */
  private signs: ReadonlyMap<object, Content> = new Map()
  /** When the last message came: the same text once more is a new one. */
  toastSince = 0
  #timer?: ReturnType<typeof setTimeout>

  /** A page takes no taps meanwhile, whatever stands in the sign's place. */
  get isBusy(): boolean {
    return this.signs.size > 0
  }

  showToast(text: string, toastType: ToastType, duration: number): void {
    this.#change((signs) => signs.delete(uncounted))
    clearTimeout(this.#timer)
    this.toastSince = Date.now()
    this.content = { kind: 'toast', text, toastType }
    this.shown = true
    this.#timer = setTimeout(() => this.#showSign(), duration)
  }

  /** A sign at once, in place of what was there. */
  show(text: string, process?: number): void {
    this.say(uncounted, text, process)
    this.#showSign()
  }

  /** What the sign says of a step, from its beginning on; with `process` it shows how much is done. */
  say(step: object, text: string, process?: number): void {
    const kind = process === undefined ? 'loading' : 'progress'
    this.#change((signs) => signs.set(step, { kind, text, process }))
  }

  end(step: object): void {
    this.#change((signs) => signs.delete(step))
  }

  dismiss(): void {
    this.signs = new Map()
    this.#showSign()
  }

  #change(change: (signs: Signs) => void): void {
    const wasBusy = this.isBusy
    const signs = new Map(this.signs)
    change(signs)
    this.signs = signs
    // Who begins something new has read the last message, but not when the client itself goes on at once.
    const isRead = !wasBusy && this.isBusy && Date.now() - this.toastSince > 1000
    if (this.content.kind !== 'toast' || !this.shown || isRead) this.#showSign()
  }

  #showSign(): void {
    clearTimeout(this.#timer)
    const sign = [...this.signs.values()].at(-1)
    this.shown = sign !== undefined
    if (sign) this.content = sign
  }
}

export const overlay = observed(new Overlay())
