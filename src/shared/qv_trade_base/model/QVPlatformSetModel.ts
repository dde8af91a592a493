import { type RowOf, table } from 'qv_database/QVDBObject'
import { allAsText, rowReader } from './rowReader'

const description = table(
  'QVPlatformSetModel',
  {
    symbol: 'TEXT',
    name: 'TEXT',
    englishName: 'TEXT',
    /** The coin. */
    currencyType: 'TEXT',
    exchangeType: 'TEXT',
    isVisible: 'TEXT',
    isThird: 'TEXT',
    /** What the coin is called in simplified Chinese, English and traditional Chinese. */
    currencyCName: 'TEXT',
    currencyEName: 'TEXT',
    currencyHKName: 'TEXT',
  },
  { primaryKey: ['symbol'] },
)

/** The names of a coin. */
export type QVPlatformSetModel = RowOf<typeof description>
export const QVPlatformSetModel = Object.assign(description, {
  fromJson: rowReader(description, allAsText(description)),
})
