import { observed } from 'platform/PageState'

export type ToastType = 'normal' | 'success' | 'failed'

interface Content {
  kind: 'toast' | 'loading' | 'progress'
  text: string
  toastType?: ToastType
  /** How much is done, 0 to 1. */
  process?: number
}

/** The one place for short messages and the busy sign: what is shown last replaces what was there. */
class Overlay {
  shown = false
  /** Stays while it fades out. */
  content: Content = { kind: 'toast', text: '' }
  #timer?: ReturnType<typeof setTimeout>

  show(content: Content, duration?: number): void {
    clearTimeout(this.#timer)
    this.content = content
    this.shown = true
    if (duration !== undefined) this.#timer = setTimeout(() => this.dismiss(), duration)
  }

  dismiss(): void {
    clearTimeout(this.#timer)
    this.shown = false
  }
}

export const overlay = observed(new Overlay())
