import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { QVDatabase } from 'qv_database/QVDatabase'
import type { Where } from 'qv_database/QVHelpers'
import { QVMarketOptionalModel, tradeTypeText } from '../model/QVMarketOptionalModel'

const database = () => QVDatabase.sharedInstance
const userId = () => QVUserInfoManager.sharedInstance.userInfo?.userId ?? ''

interface Kind {
  isFutures?: boolean
}
interface Market extends Kind {
  currency: string
  exchange: string
}

const nameOf = ({ currency, exchange }: Market) => `${currency}_${exchange}`.toUpperCase()

const ofKind = (isFutures: boolean): Where => ({
  where: 'userId = ? and marketTradeType = ?',
  whereArgs: [userId(), tradeTypeText(isFutures)],
})
const ofMarket = (market: Market): Where => ({
  where: 'userId = ? and marketTradeType = ? and marketName = ?',
  whereArgs: [userId(), tradeTypeText(!!market.isFutures), nameOf(market)],
})

/** The signed-in user's favourites as this device keeps them; nobody has none. */
export const QVMarketOptionalModelEx = {
  getMarketOptionalList: ({ isFutures = false }: Kind = {}) =>
    database().objects(QVMarketOptionalModel, ofKind(isFutures)),

  /** Puts the list in the place of all favourites of its kind. */
  update: ({ list, isFutures = false }: Kind & { list: readonly QVMarketOptionalModel[] }) =>
    database().replaceObjects(
      QVMarketOptionalModel,
      list.map((one) => ({ ...one, userId: userId() })),
      ofKind(isFutures),
    ),
  deleteAll: (isFutures = false) => database().delete(QVMarketOptionalModel, ofKind(isFutures)),

  insertMarketOptional: (market: Market) =>
    database().insert(QVMarketOptionalModel, { ...QVMarketOptionalModel.of(nameOf(market), market), userId: userId() }),
  deleteMarketOptional: (market: Market) => database().delete(QVMarketOptionalModel, ofMarket(market)),
  isCollected: async (market: Market): Promise<boolean> =>
    (await database().objects(QVMarketOptionalModel, ofMarket(market))).length > 0,

  /** After a change of language the favourites bear the new labels. */
  relabel: (now: string, before: string) =>
    database().run(QVMarketOptionalModel, {
      sql: 'UPDATE OR REPLACE QVMarketOptionalModel SET marketTradeType = ? WHERE marketTradeType = ?',
      bind: [now, before],
    }),
}
