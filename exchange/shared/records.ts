import { day } from '../world/Clock'

/** Ten digits are seconds, more are milliseconds, and 2024-1-5 is a day: its beginning, or with `isEnd` its end. */
function timeOf(text: string, isEnd: boolean): number {
  if (/^\d+$/.test(text)) return Number(text) * (text.length > 10 ? 1 : 1000)
  const [year = 0, month = 1, date = 1] = text.split('-').map(Number)
  return new Date(year, month - 1, date).getTime() + (isEnd ? day - 1 : 0)
}

/** Whether something happened between two such times; a missing one sets no limit. */
export const isWithin = (time: number, start?: string, end?: string): boolean =>
  (!start || time >= timeOf(start, false)) && (!end || time <= timeOf(end, true))

interface Page {
  /** The first page is "1". */
  pageIndex?: string
  pageSize?: string
}

export function pageOf<T>(list: readonly T[], { pageIndex = '1', pageSize = '20' }: Page): T[] {
  const first = (Number(pageIndex) - 1) * Number(pageSize)
  return list.slice(first, first + Number(pageSize))
}

interface Asked extends Page {
  /** "0" asks for the last 3 days, "1" for what is older. */
  dataType?: string
  start?: string
  end?: string
}

/** One page of records, the newest first. */
export function recordPage<T extends { time: number }>(records: readonly T[], asked: Asked, now: number): T[] {
  const { dataType = '0', start, end } = asked
  const wanted = records
    .filter(({ time }) => isWithin(time, start, end) && time > now - 3 * day === (dataType === '0'))
    .sort((a, b) => b.time - a.time)
  return pageOf(wanted, asked)
}
