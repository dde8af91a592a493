import { device } from './device'

const typing = () => {
  const field = document.activeElement
  return field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement ? field : undefined
}

export const closeKeyboard = (): void => typing()?.blur()

/**
 * Keeps the client above the on-screen keyboard and the field in use in sight: `--keyboard` is how much of the window's
 * foot the keyboard covers.
 */
export function followKeyboard(): (() => void) | undefined {
  const viewport = window.visualViewport
  if (!viewport) return
  // Or iOS zooms into every field whose text is small. Fingers can still zoom there.
  const meta = document.querySelector<HTMLMetaElement>('meta[name=viewport]')
  if (device.isIOS && meta) meta.content += ', maximum-scale=1'
  const fit = () => {
    const covered = Math.max(0, Math.round(innerHeight - viewport.height * viewport.scale))
    document.documentElement.style.setProperty('--keyboard', `${covered}px`)
    // iOS moves the whole window up instead; the client has made room already.
    if (covered) scrollTo(0, 0)
    typing()?.scrollIntoView({ block: 'nearest' })
  }
  viewport.addEventListener('resize', fit)
  return () => viewport.removeEventListener('resize', fit)
}

/** For what scrolls: a drag anywhere but in the field itself closes the keyboard. */
export function closeKeyboardOnDrag({ target }: { target: EventTarget }): void {
  if (typing() !== target) closeKeyboard()
}
