import type { Read } from 'platform/read'
import { type RowOf, type Table, table } from 'qv_database/QVDBObject'
import { allAsText, rowReader } from './rowReader'

const open = table(
  'FuturesMarginOpen',
  {
    /** 100_2 */
    marketIdLevel: 'TEXT',
    marketId: 'TEXT',
    marketName: 'TEXT',
    level: 'TEXT',
    maxLeverage: 'TEXT',
    maxPosition: 'TEXT',
    marginRate: 'TEXT',
  },
  { primaryKey: ['marketIdLevel'] },
)
const maintain = table(
  'FuturesMarginMaintain',
  {
    marketIdLevel: 'TEXT',
    marketId: 'TEXT',
    marketName: 'TEXT',
    level: 'TEXT',
    minPosition: 'TEXT',
    maxPosition: 'TEXT',
    marginRate: 'TEXT',
    /** Taken off the margin that the rate gives. */
    quickAmount: 'TEXT',
  },
  { primaryKey: ['marketIdLevel'] },
)

function tierReader<T extends Table<{ marketIdLevel: 'TEXT'; marketId: 'TEXT'; level: 'TEXT' }>>(
  tier: T,
): Read<RowOf<T>> {
  const read = rowReader(tier, allAsText(tier) as never)
  return (map) => {
    const row = read(map)
    return { ...row, marketIdLevel: `${row.marketId}_${row.level}` }
  }
}

/** The margin that opening a position takes, by its size. */
export type FuturesMarginOpen = RowOf<typeof open>
export const FuturesMarginOpen = Object.assign(open, { fromJson: tierReader(open) })

/** The margin that a position must keep, by its size. */
export type FuturesMarginMaintain = RowOf<typeof maintain>
export const FuturesMarginMaintain = Object.assign(maintain, { fromJson: tierReader(maintain) })
