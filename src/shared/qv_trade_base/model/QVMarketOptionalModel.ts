import { commonLocalized } from 'qv_common/common/commonLocalized'
import { spotSymbol } from 'qv_common/utils/spotSymbol'
import { type RowOf, table } from 'qv_database/QVDBObject'
import { allAsText, rowReader } from './rowReader'

const description = table(
  'QVMarketOptionalModel',
  {
    id: 'TEXT',
    /** BTC_USDT */
    marketName: 'TEXT',
    lever: 'TEXT',
    third: 'TEXT',
    createTime: 'TEXT',
    /** Whose favourite it is: another user of this device never sees it. */
    userId: 'TEXT',
    /** For a contract its area: "usdt", "dq" or '' of a competition. */
    platform: 'TEXT',
    status: 'TEXT',
    /** The label of spot or of futures, in the language in use. */
    marketTradeType: 'TEXT',
  },
  {
    primaryKey: ['marketName', 'marketTradeType', 'userId'],
    updateTable: {
      // The user was no part of the key, and the area of a contract was not kept.
      9: `alter table QVMarketOptionalModel rename to OldOptional;
        create table QVMarketOptionalModel(id TEXT, marketName TEXT, lever TEXT, third TEXT, createTime TEXT,
          userId TEXT, platform TEXT, status TEXT, marketTradeType TEXT,
          PRIMARY KEY (marketName, marketTradeType, userId));
        insert into QVMarketOptionalModel select id, marketName, lever, third, createTime, userId,
          coalesce(nullif(platform, ''), iif(marketName like '%/_DQ' escape '/', 'dq', 'usdt')), status, marketTradeType
          from OldOptional order by rowid;
        drop table OldOptional;`,
    },
  },
)
const fromJson = rowReader(description, allAsText(description))

/** The two coins of a market's name, in upper case; both empty for a name without "_". */
export function coinsOf(marketName: string): [currency: string, exchange: string] {
  const [currency = '', exchange] = marketName.toUpperCase().split('_')
  return exchange === undefined ? ['', ''] : [currency, exchange]
}

export const tradeTypeText = (isFutures: boolean): string => commonLocalized(isFutures ? 'futures' : 'spot')

/** A market that the user keeps at hand. */
export type QVMarketOptionalModel = RowOf<typeof description>
export const QVMarketOptionalModel = Object.assign(description, {
  fromMapSpot: (map: unknown): QVMarketOptionalModel => ({ ...fromJson(map), marketTradeType: tradeTypeText(false) }),
  of: (marketName: string, { isFutures = false, area = '' } = {}): QVMarketOptionalModel =>
    fromJson({ marketName, platform: area, marketTradeType: tradeTypeText(isFutures) }),
  currencyName: ({ marketName }: QVMarketOptionalModel): string => coinsOf(marketName)[0],
  exchangeName: ({ marketName }: QVMarketOptionalModel): string => coinsOf(marketName)[1],
  /** By which its ticker is found: tnxbtcusdt, or BTC_USDT for a contract. */
  symbol({ marketName, marketTradeType }: QVMarketOptionalModel): string {
    if (marketTradeType !== tradeTypeText(false)) return marketName
    const [currency, exchange] = coinsOf(marketName)
    return currency && spotSymbol(currency, exchange)
  },
})
