import { reaction } from 'mobx'
import { observed } from 'platform/PageState'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import type { MarketTradeType } from 'qv_common/utils/MarketTradeType'
import { marketNameOf } from '../model/marketCoins'
import type { QVMarketOptionalModel } from '../model/QVMarketOptionalModel'
import { favouriteChanges, QVMarketOptionalModelEx } from './QVMarketOptionalModelEx'

type List = readonly QVMarketOptionalModel[]

/** The signed-in user's favourites for views, which follow every change of them. */
class Favourites {
  /** Nothing until they are known. */
  spot: List | undefined = undefined
  futures: List | undefined = undefined

  constructor() {
    observed(this)
    const clear = () => Object.assign(this, { spot: undefined, futures: undefined })
    reaction(() => QVUserInfoManager.sharedInstance.userId, clear)
    reaction(
      () => [QVUserInfoManager.sharedInstance.userId, favouriteChanges.count],
      () => void this.#read(),
      { fireImmediately: true },
    )
  }

  get names(): Record<MarketTradeType, ReadonlySet<string>> {
    const namesOf = (list: List = []) => new Set(list.map(({ marketName }) => marketName))
    return { spot: namesOf(this.spot), futures: namesOf(this.futures) }
  }

  has(currency: string, exchange: string, type: MarketTradeType): boolean {
    return this.names[type].has(marketNameOf(currency, exchange))
  }

  async #read(): Promise<void> {
    const user = QVUserInfoManager.sharedInstance.userId
    const { count } = favouriteChanges
    const [spot, futures] = await Promise.all([false, true].map(QVMarketOptionalModelEx.getKnownList))
    const isCurrent = count === favouriteChanges.count && user === QVUserInfoManager.sharedInstance.userId
    if (isCurrent) Object.assign(this, { spot, futures })
  }
}

let instance: Favourites | undefined
export const favourites = () => (instance ??= new Favourites())
