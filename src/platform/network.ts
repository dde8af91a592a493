/** Whether the device has a network at this moment. */
export const isOnline = (): boolean => globalThis.navigator?.onLine !== false

/** Reports whenever the device loses its network or has it back, until the returned end is called. */
export function watchNetwork(report: (isOnline: boolean) => void): () => void {
  const tell = ({ type }: Event) => report(type === 'online')
  for (const event of ['online', 'offline']) globalThis.addEventListener?.(event, tell)
  return () => {
    for (const event of ['online', 'offline']) globalThis.removeEventListener?.(event, tell)
  }
}

/** Ends after so many milliseconds, or as soon as the device has its network back. */
export const untilBack = (pause: number) =>
  new Promise<void>((resolve) => {
    const go = () => {
      clearTimeout(timer)
      unwatch()
      resolve()
    }
    const timer = setTimeout(go, pause)
    const unwatch = watchNetwork((isOnline) => isOnline && go())
  })

const known = new WeakSet<object>()

/** Notes that what failed so is tried again by itself. */
export function takeAgain(error: unknown): undefined {
  if (error instanceof Error) known.add(error)
}

/** Whether that is so: then nobody need be told. */
export const isTakenAgain = (error: object): boolean => known.has(error)

/**
 * Tries until it has worked: at growing intervals of up to a minute, and when the network is back. An attempt has failed
 * that ends with false or throws.
 */
export async function untilLoaded(attempt: () => Promise<boolean>): Promise<void> {
  const hasWorked = () =>
    attempt().catch((error) => {
      takeAgain(error)
      return false
    })
  for (let pause = 1000; !(await hasWorked()); pause = Math.min(1.5 * pause, 60_000)) await untilBack(pause)
}

const notLoaded =
  /Failed to fetch|Load failed|NetworkError|Importing a module script failed|error loading dynamically imported module|Unable to preload CSS/

/**
 * Whether something failed since a script or an answer did not come. Browsers have only words for it, each its own, and
 * words are also what the native host and the database's worker pass on.
 */
export const isNotLoaded = (error: unknown): boolean => notLoaded.test(String(error))
