import { at, or, whole } from 'platform/read'
import { type RowOf, table } from 'qv_database/QVDBObject'
import { flag, joined, rowReader, stepsOf } from './rowReader'

const description = table(
  'FuturesMarketModel',
  {
    id: 'TEXT',
    /** BTC_USDT */
    symbol: 'TEXT',
    marketName: 'TEXT',
    marketType: 'INTEGER',
    /** The coin that pays, and the one that is traded. */
    buyerCurrencyId: 'TEXT',
    buyerCurrencyName: 'TEXT',
    sellerCurrencyId: 'TEXT',
    sellerCurrencyName: 'TEXT',
    amountDecimal: 'INTEGER',
    /** Its area: 1 USDT, 2 DQ, 3 coin. */
    contractType: 'INTEGER',
    createTime: 'TEXT',
    defaultFeeRate: 'TEXT',
    defaultLeverage: 'INTEGER',
    defaultMarginMode: 'INTEGER',
    defaultPositionsMode: 'INTEGER',
    enableTime: 'TEXT',
    feeDecimal: 'INTEGER',
    lastTradePrice: 'TEXT',
    leverage: 'INTEGER',
    marginCurrencyId: 'TEXT',
    marginCurrencyName: 'TEXT',
    marginDecimal: 'INTEGER',
    maxAmount: 'TEXT',
    maxFundingRate: 'TEXT',
    maxLeverage: 'INTEGER',
    maxTradeMoney: 'TEXT',
    minAmount: 'TEXT',
    minFundingRate: 'TEXT',
    minTradeMoney: 'TEXT',
    priceDecimal: 'INTEGER',
    riskWarnRatio: 'TEXT',
    /** 1 while it is open. */
    status: 'INTEGER',
    isSupportMixMargin: 'INTEGER',
    /** 1 for a market that only users on the white list see. */
    onlyWhitelistVisible: 'INTEGER',
    /** The fraction digits that may be typed. */
    checkAmountDecimal: 'INTEGER',
    checkPriceDecimal: 'INTEGER',
    depthString: 'TEXT',
  },
  {
    primaryKey: ['symbol'],
    updateTable: {
      2: `alter table FuturesMarketModel add isSupportMixMargin integer default 0 ;
        alter table FuturesMarketModel add onlyWhitelistVisible integer default 0 ;`,
      4: `alter table FuturesMarketModel add checkAmountDecimal integer default 0 ;
        alter table FuturesMarketModel add checkPriceDecimal integer default 0 ;`,
    },
  },
)

const fromJson = rowReader(description, {
  leverage: flag,
  isSupportMixMargin: flag,
  onlyWhitelistVisible: flag,
  checkAmountDecimal: or(whole, 2),
  checkPriceDecimal: or(whole, 3),
  depthString: at('depth', joined),
})

/** A contract market. */
export type FuturesMarketModel = RowOf<typeof description>
export const FuturesMarketModel = Object.assign(description, {
  fromJson,
  /** Stands for a market that is not known. It has no symbol. */
  unknown: (): FuturesMarketModel => ({
    ...fromJson({}),
    id: '101',
    amountDecimal: 8,
    priceDecimal: 2,
    lastTradePrice: '0',
  }),
  /** The merge steps of the order book, in plain digits; the first is the usual one. */
  depth: ({ depthString }: FuturesMarketModel): string[] => stepsOf(depthString),
  /** Traded with play money. */
  isDemo: ({ buyerCurrencyName }: FuturesMarketModel): boolean => buyerCurrencyName.toLowerCase() === 'kusd',
})
