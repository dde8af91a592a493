import { type RowOf, table } from 'qv_database/QVDBObject'

/** Where the picture of a coin is. */
export const CoinImage = table('CoinImage', { coinName: 'TEXT', coinImg: 'TEXT' }, { primaryKey: ['coinName'] })
export type CoinImage = RowOf<typeof CoinImage>
