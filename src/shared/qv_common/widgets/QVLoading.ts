import { overlay } from './overlay'

export const QVLoading = {
  show(status = ''): void {
    overlay.show({ kind: 'loading', text: status })
  },

  /** `process` is what is done, from 0 to 1. */
  showProgress(text: string, process = 0): void {
    overlay.show({ kind: 'progress', text, process })
  },

  /** Hides whatever the overlay shows. */
  dismiss(): void {
    overlay.dismiss()
  },
}
