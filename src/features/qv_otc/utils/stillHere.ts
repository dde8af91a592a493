import { QVNavigator } from 'qv_common/navigator/QVNavigator'

/** Tells later whether what is in sight now is still open: who leaves during a check wants neither its words nor the order. */
export function stillHere(): () => boolean {
  const here = QVNavigator.stack.at(-1)
  return () => !here?.leaving
}
