import { or, record, recordsOf, textOrEmpty, truth, wholeId } from 'platform/read'
import { General } from 'qv_common/network/General'

const fields = record({
  id: or(wholeId, 0),
  title: textOrEmpty,
  englishTitle: textOrEmpty,
  hasDetailPage: or(truth, false),
  detailPageUrl: textOrEmpty,
  enDetailPageUrl: textOrEmpty,
  /** The markets and products that it is about. */
  relatedCurrency: textOrEmpty,
})
export type NoticeModel = ReturnType<typeof fields>

/** With a session each item wraps its notice. */
const notice = (item: unknown): NoticeModel => fields((item as { publicNotice?: unknown } | null)?.publicNotice ?? item)
const notices = record({ notifyMap: record({ notifyList: recordsOf(notice) }) })

const week = 604_800

/** The announcements of the last seven days about contracts. */
export async function requestNotice(): Promise<NoticeModel[]> {
  const time = String(Math.floor(Date.now() / 1000) - week)
  const params = { type: '2001', pageSize: '20', modeType: '1', time }
  const reply = await General.ask('vip', 'getNotifyNew', params, notices)
  return reply?.notifyMap.notifyList.filter(({ relatedCurrency }) => relatedCurrency.includes('futures')) ?? []
}
