import { wait } from 'platform/timer'
import { withLoading } from '../network/withLoading'
import { scanCode } from '../widgets/scanCode'
import { openText } from './openText'

/** Scans a code and does what it is for. */
export async function scan(): Promise<void> {
  const text = await scanCode()
  if (!text) return
  // It may have to wait for the update check. The busy sign takes all taps, so it goes after a while.
  const opened = openText(text)
  await withLoading(true, () => Promise.race([opened, wait(5000)]))
}
