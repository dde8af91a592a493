import { reaction } from 'mobx'
import { observed } from 'platform/PageState'

export type ToastType = 'normal' | 'success' | 'failed'

interface Content {
  kind: 'toast' | 'loading' | 'progress'
  text: string
  toastType?: ToastType
  /** How much is done, 0 to 1. */
  process?: number
}

/** What the user waits for: its sign and the hold on taps are there while that lies in front where it has begun. */
interface Step {
  isInFront(): boolean
  /** False for a sign alone: who has begun the step holds what must not be tapped. */
  holdsPage?: boolean
}
type Signs = Map<Step, Content>

/** The busy sign of who does not count: it ends with the next message, or when all is dismissed. */
const uncounted: Step = { isInFront: () => true }

/**
 * The one place for short messages and the busy sign. Steps that the user waits for may lie inside one another: the sign
 * stays until the last has ended, and a message only takes its place for a time.
 */
class Overlay {
  shown = false
  /** Stays while it fades out. */
  content: Content = { kind: 'toast', text: '' }
  /** What the sign says of each step that runs. */
  private signs: ReadonlyMap<Step, Content> = new Map()
  /** When the last message came: the same text once more is a new one. */
  toastSince = 0
  #timer?: ReturnType<typeof setTimeout>

  constructor() {
    observed(this)
    reaction(
      () => this.sign,
      (sign, before) => {
        // Who begins something new has read the last message, but not when the client itself goes on at once.
        const isRead = sign && !before && Date.now() - this.toastSince > 1000
        if (this.content.kind !== 'toast' || !this.shown || isRead) this.#showSign()
      },
    )
  }

  private get sign(): Content | undefined {
    return [...this.signs].findLast(([step]) => step.isInFront())?.[1]
  }

  /** A page takes no taps meanwhile, whatever stands in the sign's place. */
  get isBusy(): boolean {
    return [...this.signs.keys()].some((step) => step.holdsPage !== false && step.isInFront())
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
  say(step: Step, text: string, process?: number): void {
    const kind = process === undefined ? 'loading' : 'progress'
    this.#change((signs) => signs.set(step, { kind, text, process }))
  }

  end(step: Step): void {
    this.#change((signs) => signs.delete(step))
  }

  dismiss(): void {
    this.signs = new Map()
    this.#showSign()
  }

  #change(change: (signs: Signs) => void): void {
    const signs = new Map(this.signs)
    change(signs)
    this.signs = signs
  }

  #showSign(): void {
    clearTimeout(this.#timer)
    this.shown = this.sign !== undefined
    if (this.sign) this.content = this.sign
  }
}

export const overlay = new Overlay()
