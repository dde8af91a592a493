import { at, number, or, type Read, record, textOrEmpty, truth, whole, wholeId } from 'platform/read'
import type { QVNoticeItem } from './QVNoticeItem'

const flag: Read<number> = (value) => Number(or(truth, false)(value))

/** A notice as the exchange sends it, and as links in chats carry it. */
export const readNotice: Read<QVNoticeItem> = record({
  content: textOrEmpty,
  englishContent: textOrEmpty,
  createTime: (value) => Math.trunc(or(number, 0)(value)),
  columnDelete: at('delete', flag),
  id: or(wholeId, 0),
  read: flag,
  userId: or(wholeId, 0),
  userName: textOrEmpty,
  appParam: textOrEmpty,
  type: or(whole, 0),
  token: () => '',
})
