import { copyText } from 'platform/clipboard'
import { CommonToast } from '../widgets/CommonToast'

/** Copies a text, then says so. */
export async function copy(
  text: string,
  toast: string,
  options?: Parameters<typeof CommonToast.show>[1],
): Promise<void> {
  await copyText(text)
  CommonToast.show(toast, options)
}
