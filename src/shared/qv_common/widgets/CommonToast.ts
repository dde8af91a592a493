import { overlay, type ToastType } from './overlay'

export const CommonToast = {
  /** Shows a short message for `duration` milliseconds, in place of a message or busy sign that is still there. */
  show(
    text: string,
    { duration = 2000, toastType = 'normal' }: { duration?: number; toastType?: ToastType } = {},
  ): void {
    overlay.showToast(text, toastType, duration)
  },
}
