import { scanCode } from '../widgets/scanCode'
import { openText } from './openText'

/** Scans a code and does what it is for. */
export async function scan(): Promise<void> {
  const text = await scanCode()
  if (text) await openText(text)
}
