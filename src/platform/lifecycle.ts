export type LifecycleState = 'resumed' | 'paused'

/** Reports when the client goes to the background and comes back, until the returned end is called. */
export function watchLifecycle(report: (state: LifecycleState) => void): () => void {
  const tell = () => report(document.hidden ? 'paused' : 'resumed')
  document.addEventListener('visibilitychange', tell)
  return () => document.removeEventListener('visibilitychange', tell)
}
