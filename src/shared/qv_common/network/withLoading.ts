import { commonLocalized } from '../common/commonLocalized'
import { sameUser } from '../model/currentUser'
import { whileInFront } from '../navigator/QVNavigator'
import { overlay } from '../widgets/overlay'

/** How a call shows itself. A message toast shows the exchange's words in both cases, an error toast only a failure's. */
export interface ShownOptions {
  showLoading?: boolean
  showErrorToast?: boolean
  showMessageToast?: boolean
}

/** Shows that it runs, then what went wrong. */
export const withErrors: ShownOptions = { showLoading: true, showErrorToast: true }
/** Shows that it runs, then what the exchange says of it. */
export const withMessage: ShownOptions = { showLoading: true, showMessageToast: true }

/** Tells the user how far a step is, from 0 to 1. */
export type Say = (text: string, process?: number) => void

/**
 * Shows the busy sign while something runs, if it shall. Steps may lie inside one another. Who goes elsewhere need not
 * wait, and finds the sign again on coming back. What must not be sent twice holds the page also when it was closed and
 * is opened anew, but for nobody who signs in meanwhile.
 */
export async function withLoading<T>(
  showLoading: boolean | undefined,
  run: (say: Say) => Promise<T>,
  { isForOnce = false, holdsPage = true } = {},
): Promise<T> {
  if (!showLoading) return run(() => {})
  const [isInFront, isTheirs] = [whileInFront(isForOnce), sameUser()]
  const isOfUser = isForOnce || !holdsPage
  const step = { isInFront: () => isInFront() && (!isOfUser || isTheirs()), holdsPage }
  let runs = true
  const say: Say = (text, process) => {
    if (runs) overlay.say(step, text, process)
  }
  say(commonLocalized('loading'))
  try {
    return await run(say)
  } finally {
    runs = false
    overlay.end(step)
  }
}
