import { type RowOf, table } from 'qv_database/QVDBObject'
import { rowReader } from './rowReader'

const description = table(
  'FuturesFeeRatioModel',
  {
    vip: 'INTEGER',
    marketId: 'TEXT',
    marketName: 'TEXT',
    makerRatio: 'TEXT',
    takerRatio: 'TEXT',
    createTime: 'INTEGER',
  },
  { primaryKey: ['marketId'] },
)

/** What trading on a contract market costs the user. */
export type FuturesFeeRatioModel = RowOf<typeof description>
export const FuturesFeeRatioModel = Object.assign(description, { fromJson: rowReader(description) })
