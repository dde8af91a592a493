import { asText, or } from 'platform/read'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { type RowOf, table } from 'qv_database/QVDBObject'
import { rowReader } from './rowReader'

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
    platform: 'TEXT',
    status: 'TEXT',
    /** The label of spot or of futures, in the language in use. */
    marketTradeType: 'TEXT',
  },
  { primaryKey: ['marketName', 'marketTradeType'] },
)
const shown = Object.fromEntries(Object.keys(description.columns).map((name) => [name, or(asText, '')]))
const fromJson = rowReader(description, shown)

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
  of: (marketName: string, { isFutures = false } = {}): QVMarketOptionalModel =>
    fromJson({ marketName, marketTradeType: tradeTypeText(isFutures) }),
  currencyName: ({ marketName }: QVMarketOptionalModel): string => coinsOf(marketName)[0],
  exchangeName: ({ marketName }: QVMarketOptionalModel): string => coinsOf(marketName)[1],
  /** By which its ticker is found: tnxbtcusdt, or BTC_USDT for a contract. */
  symbol({ marketName, marketTradeType }: QVMarketOptionalModel): string {
    if (marketTradeType !== tradeTypeText(false)) return marketName
    const [currency, exchange] = coinsOf(marketName)
    return currency && `tnx${currency}${exchange}`.toLowerCase()
  },
})
