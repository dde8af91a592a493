import { observed } from 'platform/PageState'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { QVDatabase } from 'qv_database/QVDatabase'
import { QVHelpers, type Where } from 'qv_database/QVHelpers'
import { marketNameOf } from '../model/marketCoins'
import { QVMarketOptionalModel, tradeTypeText } from '../model/QVMarketOptionalModel'

const database = () => QVDatabase.sharedInstance
const userId = () => QVUserInfoManager.sharedInstance.userId ?? ''

export interface Kind {
  isFutures?: boolean
  /** Of a contract: "usdt", "dq" or '' of a competition. */
  area?: string
}
interface Market extends Kind {
  currency: string
  exchange: string
}
interface List extends Kind {
  list: readonly QVMarketOptionalModel[]
}

const nameOf = ({ currency, exchange }: Market) => marketNameOf(currency, exchange)

/** Without an area all contracts. */
const ofKind = ({ isFutures = false, area }: Kind, more = '', ...args: string[]): Where => ({
  where: `userId = ? and marketTradeType = ?${isFutures && area !== undefined ? ' and platform = ?' : ''}${more}`,
  whereArgs: [userId(), tradeTypeText(isFutures), ...(isFutures && area !== undefined ? [area] : []), ...args],
})
const ofMarket = (market: Market) => ofKind({ isFutures: market.isFutures }, ' and marketName = ?', nameOf(market))
const mine = (list: readonly QVMarketOptionalModel[]) => list.map((one) => ({ ...one, userId: userId() }))

/** The users and kinds of which the exchange has told since the start. */
const told = new Set<string>()

/** Counts the changes of what is stored, for those who show it. */
export const favouriteChanges = observed({ count: 0 })
const changing = async (change: Promise<unknown>): Promise<void> => {
  await change
  favouriteChanges.count++
}

/** The signed-in user's favourites as this device keeps them, in the order that the user gave them; nobody has none. */
export const QVMarketOptionalModelEx = {
  getMarketOptionalList: (kind: Kind = {}) => database().objects(QVMarketOptionalModel, ofKind(kind)),

  /** All of a kind; nothing while only the exchange knows whether there are any. */
  async getKnownList(isFutures: boolean): Promise<QVMarketOptionalModel[] | undefined> {
    const user = userId()
    const list = await QVMarketOptionalModelEx.getMarketOptionalList({ isFutures })
    return list.length || !user || told.has(`${user} ${isFutures}`) ? list : undefined
  },

  /** Puts the list in the place of all favourites of its kind. */
  update: ({ list, ...kind }: List) =>
    changing(database().replaceObjects(QVMarketOptionalModel, mine(list), ofKind(kind))),

  /** The same with what the exchange tells, but what stays keeps its place, and what is new follows. */
  renew: ({ list, ...kind }: List) => {
    told.add(`${userId()} ${kind.isFutures ?? false}`)
    const names = JSON.stringify(list.map(({ marketName }) => marketName))
    const gone = ofKind(kind, ' and marketName not in (select value from json_each(?))', names)
    const remove = QVHelpers.delete(QVMarketOptionalModel, gone)
    return changing(
      database().run(QVMarketOptionalModel, remove, ...QVHelpers.insert(QVMarketOptionalModel, mine(list))),
    )
  },

  insertMarketOptional: (market: Market) =>
    changing(database().insertObjects(QVMarketOptionalModel, mine([QVMarketOptionalModel.of(nameOf(market), market)]))),
  deleteMarketOptional: (market: Market) => changing(database().delete(QVMarketOptionalModel, ofMarket(market))),
  isCollected: async (market: Market): Promise<boolean> =>
    (await database().objects(QVMarketOptionalModel, ofMarket(market))).length > 0,

  /** After a change of language the favourites bear the new labels. */
  relabel: (now: string, before: string) =>
    changing(
      database().run(QVMarketOptionalModel, {
        sql: 'UPDATE OR REPLACE QVMarketOptionalModel SET marketTradeType = ? WHERE marketTradeType = ?',
        bind: [now, before],
      }),
    ),
}
