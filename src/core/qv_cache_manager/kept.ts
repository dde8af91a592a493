import { observed } from 'platform/PageState'
import { defaultQVCacheManager } from './QVCacheManager'

/** A choice of the user's that the device keeps, and that views follow. The store holds its place among the values. */
export class Kept<T> {
  current: T

  constructor(
    private readonly key: string,
    private readonly values: readonly T[],
    initial: T,
  ) {
    const place = defaultQVCacheManager.getData(key)
    this.current = (place ? values[Number(place)] : undefined) ?? initial
    observed(this)
  }

  readonly choose = (value: T): void => {
    this.current = value
    defaultQVCacheManager.saveData(this.key, String(this.values.indexOf(value)))
  }
}

/** Read at its first use: `const seeMoney = kept('financeSeeMoney', [false, true], true)`, then `seeMoney().current`. */
export function kept<const T>(key: string, values: readonly T[], initial: NoInfer<T>): () => Kept<T> {
  let choice: Kept<T> | undefined
  return () => (choice ??= new Kept(key, values, initial))
}
