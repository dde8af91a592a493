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
