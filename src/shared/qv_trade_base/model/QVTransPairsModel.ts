import { at, or, whole } from 'platform/read'
import { type RowOf, table } from 'qv_database/QVDBObject'
import { flag, joined, rowReader, stepsOf } from './rowReader'

const description = table(
  'QVTransPairsModel',
  {
    symbol: 'TEXT',
    marketName: 'TEXT',
    /** The coin that is traded, and the one that pays for it. */
    currencyType: 'TEXT',
    exchangeType: 'TEXT',
    minAmount: 'REAL',
    minSize: 'REAL',
    /** Fraction digits of amounts, and of prices. */
    numberBixDian: 'INTEGER',
    exchangeBixDian: 'INTEGER',
    newTag: 'INTEGER',
    hotTag: 'INTEGER',
    spark: 'INTEGER',
    prizeRange: 'TEXT',
    marketDepthString: 'TEXT',
    marketLengthString: 'TEXT',
    /** 1 where isolated margin is offered. */
    lever: 'INTEGER',
    leverMultiple: 'REAL',
    forceRepayRate: 'REAL',
    noticeRate: 'REAL',
    leverMultipleInterest: 'REAL',
    /** 1 where cross margin is offered. */
    isCross: 'INTEGER',
    crossMultiple: 'REAL',
    crossForceRepayRate: 'REAL',
    /** When a stopped market opens again, in milliseconds like the other times here. */
    openTime: 'REAL',
    isTrans: 'INTEGER',
    area: 'REAL',
    isVisible: 'REAL',
    /** 0 for a market that lists show. */
    isHidden: 'REAL',
    /** 1 where the limits of a launch do not apply to the user. */
    isWhiteUser: 'INTEGER',
    rocketLastEndTime: 'INTEGER',
    rocketState: 'INTEGER',
    rocketOpenPrice: 'TEXT',
    rocketSingleMaxBuyNumber: 'TEXT',
    rocketSingleMaxSellNumber: 'TEXT',
    rocketHoldQvAmount: 'TEXT',
    /** The highest and the lowest price that an order may have today. */
    upThresholdPrice: 'TEXT',
    downThresholdPrice: 'TEXT',
    preStopTime: 'INTEGER',
  },
  {
    primaryKey: ['symbol'],
    updateTable: {
      7: `alter table QVTransPairsModel add isWhiteUser boolean default 0 ;
        alter table QVTransPairsModel add rocketLastEndTime integer default 0 ;
        alter table QVTransPairsModel add rocketState integer default 0 ;
        alter table QVTransPairsModel add rocketOpenPrice TEXT;
        alter table QVTransPairsModel add rocketSingleMaxBuyNumber TEXT;
        alter table QVTransPairsModel add rocketSingleMaxSellNumber TEXT;
        alter table QVTransPairsModel add rocketHoldQvAmount TEXT;
        alter table QVTransPairsModel add upThresholdPrice TEXT;
        alter table QVTransPairsModel add downThresholdPrice TEXT;
        alter table QVTransPairsModel add preStopTime integer default 0 ;`,
    },
  },
)

/** A spot market as the exchange lists it. */
export type QVTransPairsModel = RowOf<typeof description>
export const QVTransPairsModel = Object.assign(description, {
  fromJson: rowReader(description, {
    numberBixDian: or(whole, 8),
    exchangeBixDian: or(whole, 8),
    marketDepthString: at('marketDepth', joined),
    marketLengthString: at('marketLength', joined),
    isCross: flag,
    isWhiteUser: flag,
    // Only a 0 that was told brings the rules of a launch.
    rocketState: or(whole, -1),
  }),
  /** The merge steps of the order book, in plain digits. */
  marketDepth: (pair: QVTransPairsModel): string[] => stepsOf(pair.marketDepthString),
  isLever: (pair: QVTransPairsModel): boolean => pair.lever === 1,
  /** The coin is being launched. */
  isRocketMarket: (pair: QVTransPairsModel): boolean => Date.now() < pair.rocketLastEndTime,
})
