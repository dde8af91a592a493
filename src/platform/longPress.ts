import { type PointerEvent, type SyntheticEvent, useState } from 'react'

const after = 500
const slip = 10

/** The finger's release would be a tap, on the button or on what has opened over it. */
function swallowTap(): void {
  const ended = new AbortController()
  const { signal } = ended
  addEventListener('click', (event) => event.stopPropagation(), { capture: true, signal })
  const end = () => ended.abort()
  const endSoon = () => setTimeout(end, 50)
  addEventListener('pointerup', endSoon, { once: true, signal })
  addEventListener('pointercancel', endSoon, { once: true, signal })
  // The next press is a tap of its own, however soon it comes.
  addEventListener('pointerdown', end, { capture: true, signal })
}

/** Handlers for a button on which a finger can rest. */
export function useLongPress(act: (button: HTMLElement) => void) {
  const [press] = useState(() => {
    let timer: ReturnType<typeof setTimeout> | undefined
    let start: [number, number] = [0, 0]
    const current = { act }
    const end = () => clearTimeout(timer)
    return {
      current,
      handlers: {
        onPointerDown({ clientX, clientY, currentTarget }: PointerEvent<HTMLElement>) {
          start = [clientX, clientY]
          end()
          // Meanwhile the button may have come to show something else.
          const { act } = current
          timer = setTimeout(() => {
            swallowTap()
            act(currentTarget)
          }, after)
        },
        onPointerMove({ clientX, clientY }: PointerEvent) {
          if (Math.hypot(clientX - start[0], clientY - start[1]) > slip) end()
        },
        onPointerUp: end,
        onPointerCancel: end,
        // The browser's own menu.
        onContextMenu: (event: SyntheticEvent) => event.preventDefault(),
      },
    }
  })
  press.current.act = act
  return press.handlers
}
