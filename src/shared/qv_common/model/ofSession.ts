import { QVUserInfoManager } from './QVUserInfoManager'

/**
 * What belongs to who is signed in: `const assets = ofSession(() => observed(new Assets()))`, then `assets().total`.
 * Another session gets another object, and views follow; a late answer lands in the old one, where nobody looks.
 */
export function ofSession<T extends object>(make: () => T): () => T {
  const made = new WeakMap<object, T>()
  return () => {
    const { session } = QVUserInfoManager.sharedInstance
    const own = made.get(session) ?? make()
    made.set(session, own)
    return own
  }
}
