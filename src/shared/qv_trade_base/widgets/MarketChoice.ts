import { observed } from 'platform/PageState'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import type { Loaded } from 'qv_common/utils/Loaded'
import type { MarketPrices } from '../common/MarketPrices'
import { tradeLocalized } from '../common/tradeLocalized'

export interface PickerMarket {
  symbol: string
  currencyName: string
  exchangeName: string
  /** Under the name, and beside it. */
  note?: string
  tag?: string
}

/** Markets to choose from. */
export interface MarketList<T extends PickerMarket = PickerMarket> {
  title: string
  /** Nothing until they are known. */
  rows(): readonly T[] | undefined
  /** They are all the markets of this area, and cheaper to have at once. */
  area?: string
  /** Renews the list whenever it comes into view, again until it has worked. */
  load?(): Promise<boolean>
}

/** What a family of markets offers in its picker. */
export interface MarketChoice<T extends PickerMarket = PickerMarket> {
  title: string
  /** The tabs, and the one that is open first. */
  lists: readonly MarketList<T>[]
  first: number
  search(word: string): readonly T[] | undefined
  /** Live prices, if the family shows any here. */
  prices?: MarketPrices
  /** Reads the markets, again until there are some: at the first start of all they may still be on their way. */
  load?(): Promise<boolean>
  /** What the lists are made of, where the device keeps none: it may be on its way or refused. */
  asked?: Loaded<unknown>
  choose(market: T): void
}

/** Markets that the device keeps. All are at hand, so that a tab or a letter typed shows its list at once. */
export function keptMarkets<T extends PickerMarket>(read: () => Promise<readonly T[]>) {
  const kept = observed<{ markets?: readonly T[] }>({ markets: undefined })
  return {
    all: () => kept.markets,
    async load() {
      kept.markets = await read()
      return kept.markets.length > 0
    },
    search(word: string) {
      const wanted = word.trim().toUpperCase()
      const holds = (name: string) => name.toUpperCase().includes(wanted)
      return kept.markets?.filter(({ currencyName, exchangeName }) => holds(currencyName) || holds(exchangeName))
    },
  }
}

/** The user's favourites, renewed by `request`. Who is not signed in has none. */
export const favouriteList = <T extends PickerMarket>(
  rows: MarketList<T>['rows'],
  request: () => Promise<unknown>,
): MarketList<T> => ({
  title: tradeLocalized('自选'),
  rows,
  load: async () => !QVUserInfoManager.sharedInstance.isLogin || !!(await request()),
})
