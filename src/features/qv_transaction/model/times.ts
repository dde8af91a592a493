import { QVDateUtils } from 'qv_common/utils/QVDateUtils'

const read = (time: string) => (/^\d+$/.test(time) ? Number(time) : 0)

/** Times that come as texts of milliseconds, as the device's clock shows them. */
export const shortTime = (time: string): string =>
  QVDateUtils.formatTimestamp(read(time), { pattern: 'MM-dd HH:mm:ss' })
export const showTime = (time: string): string => QVDateUtils.formatTimestamp(read(time))
