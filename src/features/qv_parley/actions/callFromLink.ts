import { record, wholeId } from 'platform/read'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { localized } from '../assets/localized'
import { ChatMethodChannelUtils } from '../calls/ChatMethodChannelUtils'

const Called = record({ userId: wholeId })

/** Calls somebody if the user wants that: a web page can open the link unasked, and whoever is called hears the room. */
export async function callFromLink(params: unknown): Promise<void> {
  const id = String(Called(params).userId)
  const hint = { title: localized('链接拨打电话'), content: localized('链接拨打电话说明', { $id: id }) }
  if (await QVCommonHintDialog.ask(hint)) ChatMethodChannelUtils.doVoiceCall(id)
}
