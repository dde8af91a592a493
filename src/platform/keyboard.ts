const typing = () => {
  const field = document.activeElement
  return field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement ? field : undefined
}

export const closeKeyboard = (): void => typing()?.blur()

/**
 * Keeps the client above the on-screen keyboard and the field in use in sight: `--keyboard` is how much of the window's
 * foot the keyboard covers, and `typing:` marks what a view looks like while it is open.
 */
export function followKeyboard(): (() => void) | undefined {
  const viewport = window.visualViewport
  if (!viewport) return
  const listening = new AbortController()
  const { signal } = listening
  const meta = document.querySelector<HTMLMetaElement>('meta[name=viewport]')
  // An iPhone zooms into every field whose text is small.
  if (meta && CSS.supports('-webkit-touch-callout', 'none')) {
    const { content } = meta
    const allowZoom = (allowed: boolean) => {
      meta.content = allowed ? content : `${content}, maximum-scale=1`
    }
    addEventListener('focusin', () => allowZoom(!typing()), { signal })
    addEventListener('focusout', () => allowZoom(true), { signal })
  }
  const { documentElement: root } = document
  let full = { width: 0, height: 0 }
  const fit = () => {
    const [width, height] = [innerWidth, viewport.height * viewport.scale]
    const covered = Math.max(0, Math.round(innerHeight - height))
    root.style.setProperty('--keyboard', `${covered}px`)
    // Some web views become lower themselves. Nothing but a keyboard takes so much.
    full = { width, height: width === full.width ? Math.max(height, full.height) : height }
    root.toggleAttribute('data-typing', !!typing() && full.height - height > 120)
    // iOS moves the whole window up instead; the client has made room already.
    if (covered) scrollTo(0, 0)
    typing()?.scrollIntoView({ block: 'nearest' })
  }
  fit()
  viewport.addEventListener('resize', fit, { signal })
  return () => listening.abort()
}

/** For what scrolls: a drag anywhere but in the field itself closes the keyboard. */
export function closeKeyboardOnDrag({ target }: { target: EventTarget }): void {
  if (typing() !== target) closeKeyboard()
}

/** For `onMouseDown`: a tap leaves the focus, and with it the keyboard, with the field that is being typed in. */
export const keepFocus = (event: { preventDefault(): void }): void => event.preventDefault()
