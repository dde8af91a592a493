import { copyText } from 'platform/clipboard'
import { CommonToast } from 'qv_common/widgets/CommonToast'

export async function copy(text: string, toast: string): Promise<void> {
  await copyText(text)
  CommonToast.show(toast)
}
