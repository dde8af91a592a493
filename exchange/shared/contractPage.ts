import type { Call } from '../call'
import { isWithin, pageOf, recordPage } from './records'

/**
 * One page of a contract list. Lists that go back in time are asked for in two ranges: "0" are the last three days, "1"
 * what is older.
 */
export function contractPage<T extends { time: number }>({ world, values }: Call, rows: T[], range?: string) {
  const { pageNum = '1', pageSize = '20', startTime: start, endTime: end } = values
  const page = { pageIndex: pageNum, pageSize }
  const list =
    range === undefined
      ? pageOf(
          rows.filter(({ time }) => isWithin(time, start, end)),
          page,
        )
      : recordPage(rows, { ...page, dataType: range, start, end }, world.now())
  return { pageNum: Number(pageNum), pageSize: Number(pageSize), list }
}
