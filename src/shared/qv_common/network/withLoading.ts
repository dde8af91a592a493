import { commonLocalized } from '../common/commonLocalized'
import { QVLoading } from '../widgets/QVLoading'

/** How a call shows itself. A message toast shows the exchange's words in both cases, an error toast only a failure's. */
export interface ShownOptions {
  showLoading?: boolean
  showErrorToast?: boolean
  showMessageToast?: boolean
}

/** Shows the busy sign while something runs, if it shall. */
export async function withLoading<T>(showLoading: boolean | undefined, run: () => Promise<T>): Promise<T> {
  if (showLoading) QVLoading.show(commonLocalized('loading'))
  try {
    return await run()
  } finally {
    if (showLoading) QVLoading.dismiss()
  }
}
