import { KeptTable } from 'qv_database/KeptTable'
import { QVDatabase } from 'qv_database/QVDatabase'
import type { TransactionCategory } from '../const/constant'
import { QVPlatformSetModel } from '../model/QVPlatformSetModel'
import { QVTickerDataModel } from '../model/QVTickerDataModel'
import { QVTransPairsModel } from '../model/QVTransPairsModel'

// What the client knows of the spot markets without a request. Rows come in the order in which they were stored.

const database = () => QVDatabase.sharedInstance

type Pair = QVTransPairsModel
const kept = new KeptTable(QVTransPairsModel, ({ symbol }) => symbol)
const offers: Record<string, (pair: Pair) => boolean> = {
  spot: () => true,
  lever: ({ lever }) => lever === 1,
  crossLever: ({ isCross }) => isCross === 1,
}

/** The markets that a kind of account can trade; contracts are no spot markets. */
async function pairs(category: TransactionCategory, isWanted: (pair: Pair) => unknown = () => true): Promise<Pair[]> {
  return (await kept.all()).filter((pair) => offers[category]?.(pair) && isWanted(pair))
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
    return (
      await pairs(category, ({ currencyType, exchangeType }) => currencyType === currency && exchangeType === exchange)
    )[0]
  },
  getTransPairsByArea: (
    exchange: string,
    { category = 'spot', showHiddenMarket = true }: ByCategory & { showHiddenMarket?: boolean } = {},
  ) => pairs(category, (pair) => pair.exchangeType === exchange && (showHiddenMarket || !pair.isHidden)),
  getTransPairsByCurrency: (currency: string, { category = 'spot' }: ByCategory = {}) =>
    pairs(category, ({ currencyType }) => currencyType === currency),
  /** The markets of which one coin's name holds the text. */
  getTransPairsBySearch(keyword: string, { category = 'spot' }: ByCategory = {}) {
    const wanted = keyword.trim().toUpperCase()
    return pairs(category, ({ currencyType, exchangeType }) =>
      `${currencyType} ${exchangeType}`.toUpperCase().includes(wanted),
    )
  },
  getAllTransPairsByCategory: (category: TransactionCategory) => pairs(category),
  getAllTransPairs: () => pairs('spot'),

  /** Adds the markets, or renews those that are there. */
  updatePairs: (list: readonly QVTransPairsModel[]) => kept.insert(list),
  deleteAndUpdate: (list: readonly QVTransPairsModel[]) => kept.replace(list),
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
