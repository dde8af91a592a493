import { asText, asTextOrEmpty, or, record, recordsOf, truth } from 'platform/read'

/** An announcement, as far as a pop-up needs it. Times are milliseconds. */
const fields = record({
  id: asTextOrEmpty,
  showTime: or(asText, '0'),
  offTime: or(asText, '0'),
  showInPopup: or(truth, false),
  popupPic: asTextOrEmpty,
  enPopupPic: asTextOrEmpty,
  hasDetailPage: or(truth, false),
  detailPageUrl: asTextOrEmpty,
  enDetailPageUrl: asTextOrEmpty,
})
export type Notice = ReturnType<typeof fields>

/** With a session each item wraps its activity. */
const Notice = (item: unknown): Notice => fields((item as { activityCenter?: unknown } | null)?.activityCenter ?? item)

export const NoticeReply = record({ notifyMap: record({ notifyList: recordsOf(Notice) }) })

/** The activity that is on at a moment. Only the first counts, even if the user has sent it away for good. */
export const currentNotice = (notices: readonly Notice[], now: number): Notice | undefined =>
  notices.find(({ showInPopup, showTime, offTime }) => showInPopup && Number(showTime) < now && now < Number(offTime))
