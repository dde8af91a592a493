import { channel } from './channels'
import { watchLifecycle } from './lifecycle'
import type { End } from './PageState'

/**
 * Has the host turn the phone on its side and take away the system's bars, until the returned end is called. While the
 * client is in the background the phone stands as ever.
 */
export function takeWholeScreen(): End {
  const turn = (isWhole: boolean) => channel('qv_device').tell('setWholeScreen', { isWhole })
  const stop = watchLifecycle((state) => turn(state === 'resumed'))
  turn(true)
  return () => {
    stop()
    turn(false)
  }
}
