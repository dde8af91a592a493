import { QVDatabase } from 'qv_database/QVDatabase'
import type { TransactionCategory } from '../const/constant'
import { QVPlatformSetModel } from '../model/QVPlatformSetModel'
import { QVTickerDataModel } from '../model/QVTickerDataModel'
import { QVTransPairsModel } from '../model/QVTransPairsModel'

// What the client knows of the spot markets without a request. Rows come in the order in which they were stored.

const database = () => QVDatabase.sharedInstance

const offers = { spot: '1', lever: 'lever = 1', crossLever: 'isCross = 1' }

/** The markets that a kind of account can trade; contracts are no spot markets. */
async function pairs(category: TransactionCategory, where = '1', ...whereArgs: string[]): Promise<QVTransPairsModel[]> {
  if (category === 'futures') return []
  return database().objects(QVTransPairsModel, { where: `(${where}) and ${offers[category]}`, whereArgs })
}

interface ByCategory {
  category?: TransactionCategory
}

export const QVTransPairsModelEx = {
  async getTransPairs(
    currency: string,
    exchange: string,
    { category = 'spot' }: ByCategory = {},
  ): Promise<QVTransPairsModel | undefined> {
    return (await pairs(category, 'currencyType = ? and exchangeType = ?', currency, exchange))[0]
  },
  getTransPairsByArea: (
    exchange: string,
    { category = 'spot', showHiddenMarket = true }: ByCategory & { showHiddenMarket?: boolean } = {},
  ) => pairs(category, `exchangeType = ?${showHiddenMarket ? '' : ' and isHidden = 0'}`, exchange),
  getTransPairsByCurrency: (currency: string, { category = 'spot' }: ByCategory = {}) =>
    pairs(category, 'currencyType = ?', currency),
  /** The markets of which one coin's name holds the text. */
  getTransPairsBySearch: (keyword: string, { category = 'spot' }: ByCategory = {}) =>
    pairs(category, "instr(upper(currencyType || ' ' || exchangeType), upper(?))", keyword),
  getAllTransPairsByCategory: (category: TransactionCategory) => pairs(category),
  getAllTransPairs: () => pairs('spot'),

  /** Adds the markets, or renews those that are there. */
  updatePairs: (list: readonly QVTransPairsModel[]) => database().insertObjects(QVTransPairsModel, list),
  deleteAndUpdate: (list: readonly QVTransPairsModel[]) => database().replaceObjects(QVTransPairsModel, list),
}

export const QVPlatformSetModelEx = {
  deleteAndUpdate: (list: readonly QVPlatformSetModel[]) => database().replaceObjects(QVPlatformSetModel, list),
  getAllPlatformSet: () => database().objects(QVPlatformSetModel),
  async getPlatformSet(currencyType: string): Promise<QVPlatformSetModel | undefined> {
    const where = { where: 'currencyType = ?', whereArgs: [currencyType] }
    return (await database().objects(QVPlatformSetModel, where))[0]
  },
}

export const QVTickerDataModelEx = {
  update: (tickers: readonly QVTickerDataModel[]) => database().insertObjects(QVTickerDataModel, tickers),
  getAllTickerData: () => database().objects(QVTickerDataModel),
  getTickerData: (exchangeType: string) =>
    database().objects(QVTickerDataModel, { where: 'exchangeType = ?', whereArgs: [exchangeType] }),
}
