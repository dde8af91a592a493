import { addDays, isSameDay, isValid, lightFormat, startOfToday } from 'date-fns'
import { now } from 'platform/now'
import { commonLocalized } from '../common/commonLocalized'

const minute = 60
const hour = 60 * minute
const day = 24 * hour

/** Times, in milliseconds, and spans, in seconds, as people read them, in the device's own time zone. */
export const QVDateUtils = {
  /** "--" for what is no time. */
  formatTimestamp: (time: number, { pattern = 'yyyy-MM-dd HH:mm' } = {}): string =>
    isValid(new Date(time)) ? lightFormat(time, pattern) : '--',

  /** How long ago it was today, or when it was on an earlier day. */
  convertTimeFormatString2(time: number, { pattern = 'MM-dd HH:mm' } = {}): string {
    const seconds = (now(60_000) - time) / 1000
    const midnight = startOfToday()
    if (time < addDays(midnight, -1).getTime()) return QVDateUtils.formatTimestamp(time, { pattern })
    if (time < midnight.getTime()) return `${commonLocalized('yesterday')} ${lightFormat(time, 'HH:mm')}`
    if (seconds <= minute) return commonLocalized('now')
    if (seconds < hour) return Math.floor(seconds / minute) + commonLocalized('oneminute')
    return Math.floor(seconds / hour) + commonLocalized('onehour')
  },

  /** A coming time: today, tomorrow or a date, and the time of day. */
  getDateToString(time: number): string {
    const now = new Date()
    const name = isSameDay(time, now)
      ? commonLocalized('today')
      : isSameDay(time, addDays(now, 1))
        ? commonLocalized('tomorrow')
        : QVDateUtils.formatTimestamp(time, { pattern: 'yyyy-MM-dd' })
    return `${name} ${QVDateUtils.formatTimestamp(time, { pattern: 'HH:mm' })}`
  },

  /** Days, hours and minutes, a minute at least. From 30 days on it counts the hours alone. */
  convertPeriodTimeFormatString(seconds: number): string {
    const days = seconds < 30 * day ? Math.max(0, Math.floor(seconds / day)) : 0
    const hours = Math.max(0, Math.floor((seconds - days * day) / hour))
    const minutes = seconds > minute ? Math.floor((seconds % hour) / minute) : 1
    return `${days}${commonLocalized('日')} ${hours}${commonLocalized('时')} ${minutes}${commonLocalized('分')}`
  },
}
