import { commonLocalized } from '../common/commonLocalized'
import { QVNavigator } from '../navigator/QVNavigator'
import { QVLoading } from '../widgets/QVLoading'

/** How a call shows itself. A message toast shows the exchange's words in both cases, an error toast only a failure's. */
export interface ShownOptions {
  showLoading?: boolean
  showErrorToast?: boolean
  showMessageToast?: boolean
}

/** Shows the busy sign while something runs, if it shall. Who leaves the page need not wait any longer. */
export async function withLoading<T>(showLoading: boolean | undefined, run: () => Promise<T>): Promise<T> {
  if (!showLoading) return run()
  QVLoading.show(commonLocalized('loading'))
  let waits = true
  const end = () => {
    if (waits) QVLoading.dismiss()
    waits = false
  }
  void QVNavigator.stack.findLast(({ isPage }) => isPage)?.popped.then(end)
  try {
    return await run()
  } finally {
    end()
  }
}
