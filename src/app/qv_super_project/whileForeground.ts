import { watchLifecycle } from 'platform/lifecycle'
import type { End } from 'platform/PageState'

/** Runs `start` while the client is in the foreground, whatever page is seen, until the returned end is called. */
export function whileForeground(start: () => End): End {
  let end = document.hidden ? undefined : start()
  const unwatch = watchLifecycle((state) => {
    end?.()
    end = state === 'resumed' ? start() : undefined
  })
  return () => {
    unwatch()
    end?.()
  }
}
