import { KeptTable } from 'qv_database/KeptTable'
import { QVDatabase } from 'qv_database/QVDatabase'
import { FuturesCurrencyModel } from '../model/FuturesCurrencyModel'
import { FuturesFeeRatioModel } from '../model/FuturesFeeRatioModel'
import { FuturesMarginMaintain, FuturesMarginOpen } from '../model/FuturesMargin'
import { FuturesMarketModel } from '../model/FuturesMarketModel'
import { FuturesTickerModel } from '../model/FuturesTickerModel'

// What the client knows of the contract markets without a request. The exchange's lists are added to what is there;
// nothing is taken away.

const database = () => QVDatabase.sharedInstance

interface OfArea {
  /** 1 USDT, 2 DQ, 3 coin. */
  category?: number
  /** 1 for a user on the white list, who sees every market. */
  isWhite?: number
}

const kept = new KeptTable(FuturesMarketModel, ({ symbol }) => symbol)
const seen = (market: FuturesMarketModel, isWhite: number) => isWhite || !market.onlyWhitelistVisible

export const FuturesMarketModelEx = {
  /** A market that is not known comes without a symbol. */
  getMarketPairs: async (symbol: string, { isWhite = 0 } = {}): Promise<FuturesMarketModel> =>
    (await kept.all()).find((market) => market.symbol === symbol && seen(market, isWhite)) ??
    FuturesMarketModel.unknown(),
  getMarketPairsById: async (id: string | number): Promise<FuturesMarketModel> =>
    (await kept.all()).find((market) => String(market.id) === String(id)) ?? FuturesMarketModel.unknown(),
  getAllMarketPairs: (area: OfArea = {}) => FuturesMarketModelEx.getMarketPairsBySearch('', area),
  /** The open markets of which one coin's name holds the text. */
  async getMarketPairsBySearch(keyword: string, { category = 1, isWhite = 0 }: OfArea = {}) {
    const wanted = keyword.trim().toUpperCase()
    return (await kept.all()).filter(
      (market) =>
        market.status === 1 &&
        market.contractType === category &&
        seen(market, isWhite) &&
        `${market.sellerCurrencyName} ${market.buyerCurrencyName}`.toUpperCase().includes(wanted),
    )
  },
  getFuturesMarketPairsByCurrency: async (currency: string) =>
    (await kept.all()).filter(
      ({ status, sellerCurrencyName }) => status === 1 && sellerCurrencyName.toUpperCase() === currency.toUpperCase(),
    ),
  deleteAndUpdate: (rows: readonly FuturesMarketModel[], areAll = false) => kept.insert(rows, { areAll }),
}

export const FuturesTickerModelEx = {
  update: (tickers: readonly FuturesTickerModel[]) => database().insertObjects(FuturesTickerModel, tickers),
  getAllTickerData: () => database().objects(FuturesTickerModel),
  async getTickerData(symbol: string): Promise<FuturesTickerModel | undefined> {
    return (await database().objects(FuturesTickerModel, { where: 'symbol = ?', whereArgs: [symbol] }))[0]
  },
}

export const FuturesCurrencyModelEx = {
  update: (rows: readonly FuturesCurrencyModel[]) => database().insertObjects(FuturesCurrencyModel, rows),
  getAllCurrencyData: () => database().objects(FuturesCurrencyModel),
  async getCurrencyData(id: number): Promise<FuturesCurrencyModel | undefined> {
    return (await database().objects(FuturesCurrencyModel, { where: 'id = ?', whereArgs: [id] }))[0]
  },
  async getCurrencyDataForCoinName(showName: string): Promise<FuturesCurrencyModel | undefined> {
    const where = { where: 'showName = ?', whereArgs: [showName.toUpperCase()] }
    return (await database().objects(FuturesCurrencyModel, where))[0]
  },
}

export const FuturesMarginOpenEx = {
  deleteAndUpdate: (rows: readonly FuturesMarginOpen[]) => database().insertObjects(FuturesMarginOpen, rows),
  getAllMarginOpen: () => database().objects(FuturesMarginOpen),
  getAllByMarketId: (marketId: string) =>
    database().objects(FuturesMarginOpen, { where: 'marketId = ?', whereArgs: [marketId] }),
}

export const FuturesMarginMaintainEx = {
  deleteAndUpdate: (rows: readonly FuturesMarginMaintain[]) => database().insertObjects(FuturesMarginMaintain, rows),
  getAllMarginMaintain: () => database().objects(FuturesMarginMaintain),
  /** A tier that is not known has empty figures. */
  async getMarginMaintain(level: string, marketId: string): Promise<FuturesMarginMaintain> {
    const where = { where: 'marketId = ? and level = ?', whereArgs: [marketId, level] }
    return (await database().objects(FuturesMarginMaintain, where))[0] ?? FuturesMarginMaintain.fromJson({})
  },
}

export const FuturesFeeRatioModelEx = {
  update: (rows: readonly FuturesFeeRatioModel[]) => database().insertObjects(FuturesFeeRatioModel, rows),
}
