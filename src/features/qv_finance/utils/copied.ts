import { copyText } from 'platform/clipboard'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { localized } from '../common/localized'

/** Copies a text and says so. */
export async function copied(text: string): Promise<void> {
  await copyText(text)
  CommonToast.show(localized('复制成功'))
}
