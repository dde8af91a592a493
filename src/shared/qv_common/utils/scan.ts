import { scanCode } from '../widgets/scanCode'
import { ScanUtils } from './ScanUtils'

/** Scans a code and does what it is for. */
export async function scan(): Promise<void> {
  const text = await scanCode()
  if (text) ScanUtils.analysis(text)
}
