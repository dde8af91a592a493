import { ScanUtils } from 'qv_common/utils/ScanUtils'
import { scanCode } from 'qv_common/widgets/scanCode'

/** Scans a code and does what it is for. */
export async function scan(): Promise<void> {
  const text = await scanCode()
  if (text) ScanUtils.analysis(text)
}
