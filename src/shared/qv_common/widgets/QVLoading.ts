import { overlay } from './overlay'

/** The busy sign where a step begins and ends in different places; everywhere else `withLoading` does it. */
export const QVLoading = {
  show(status = ''): void {
    overlay.show(status)
  },

  /** `process` is what is done, from 0 to 1. */
  showProgress(text: string, process = 0): void {
    overlay.show(text, process)
  },

  /** Hides whatever the overlay shows, a message and the signs of others too. */
  dismiss(): void {
    overlay.dismiss()
  },
}
