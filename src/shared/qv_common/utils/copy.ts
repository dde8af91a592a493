import { copyText } from 'platform/clipboard'
import { commonLocalized } from '../common/commonLocalized'
import { CommonToast } from '../widgets/CommonToast'

/** Copies a text, then says so, or that it could not. */
export async function copy(
  text: string,
  toast: string,
  options?: Parameters<typeof CommonToast.show>[1],
): Promise<void> {
  if (await copyText(text)) CommonToast.show(toast, options)
  else CommonToast.show(commonLocalized('no_clipboard'), { toastType: 'failed' })
}
