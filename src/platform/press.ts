let fingers = 0
let glidesUntil = 0
let movesUntil = 0

/** A finger is on the screen, or what it pushed still glides. What can wait then does, so that everything follows it. */
export const isTouched = (): boolean => fingers > 0 || performance.now() < glidesUntil

/** Something scrolls under a finger, or glides. */
export const isMoving = (): boolean => performance.now() < movesUntil

/**
 * Marks the button under a finger at once, for the classes `pressed:…`. By itself a browser shows nothing until the finger
 * has rested there or is up again.
 */
export function followPress(): () => void {
  const listening = new AbortController()
  const options = { passive: true, signal: listening.signal }
  let pressed: Element | null = null
  const release = () => pressed?.removeAttribute('data-pressed')
  const press = ({ target }: Event) => {
    release()
    pressed = (target as Element).closest('button')
    pressed?.setAttribute('data-pressed', '')
  }
  addEventListener('pointerdown', press, options)
  addEventListener('pointerup', release, options)
  addEventListener('pointercancel', release, options)
  const glide = () => {
    glidesUntil = performance.now() + 100
  }
  const count = ({ touches }: TouchEvent) => {
    fingers = touches.length
    glide()
  }
  const move = () => {
    if (!isTouched()) return
    glide()
    movesUntil = glidesUntil
  }
  addEventListener('scroll', move, { ...options, capture: true })
  for (const event of ['touchstart', 'touchend', 'touchcancel'] as const) addEventListener(event, count, options)
  return () => listening.abort()
}
