import { commonLocalized } from '../common/commonLocalized'
import { QVNavigator } from '../navigator/QVNavigator'
import { overlay } from '../widgets/overlay'
import { QVLoading } from '../widgets/QVLoading'

/** How a call shows itself. A message toast shows the exchange's words in both cases, an error toast only a failure's. */
export interface ShownOptions {
  showLoading?: boolean
  showErrorToast?: boolean
  showMessageToast?: boolean
}

let running = 0

/**
 * Shows the busy sign while something runs, if it shall. Calls inside it neither end the sign nor start another one. Who
 * leaves the page need not wait any longer.
 */
export async function withLoading<T>(showLoading: boolean | undefined, run: () => Promise<T>): Promise<T> {
  if (!showLoading) return run()
  running++
  QVLoading.show(commonLocalized('loading'))
  let waits = true
  const end = () => {
    if (!waits) return
    waits = false
    // A message that came meanwhile stays.
    if (--running === 0 && overlay.content.kind === 'loading') QVLoading.dismiss()
  }
  void QVNavigator.stack.findLast(({ isPage }) => isPage)?.popped.then(end)
  try {
    return await run()
  } finally {
    end()
  }
}
