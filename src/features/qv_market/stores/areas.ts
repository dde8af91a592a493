import { asTextOrEmpty, listOf, record, recordsOf, text } from 'platform/read'
import { General } from 'qv_common/network/General'
import type { MarketTradeType } from 'qv_common/utils/MarketTradeType'
import { favourites } from 'qv_trade_base/utils/Favourites'
import { QVTransactionConfig } from 'qv_trade_base/utils/QVTransactionConfig'
import { knownMarkets, type Rows } from './knownMarkets'

/** The kinds of lists that the market screen has, in the order of their tabs. */
export const pageTypes = ['optional', 'spot', 'futures', 'zones'] as const
export type PageType = (typeof pageTypes)[number]

/** One list of markets. */
export interface MarketArea {
  /** The coin that pays, a zone's name or, of favourites, their kind. */
  name: string
  type: MarketTradeType
  /** Nothing until they are known. */
  rows: Rows | undefined
}

/** A themed group of spot markets. */
const QVMarketModuleModel = record({ name: asTextOrEmpty, maretList: recordsOf(text) })
export type QVMarketModuleModel = ReturnType<typeof QVMarketModuleModel>
const zones = record({ moduleList: listOf(QVMarketModuleModel) })

/** Nothing while there are none. */
export async function getAppModuleCms(): Promise<readonly QVMarketModuleModel[] | undefined> {
  const found = await General.ask('vip', 'getAppModuleCms', {}, zones)
  return found?.moduleList.length ? found.moduleList : undefined
}

const hotMarkets = record({ hotMarketList: listOf(record({ marketName: text })) })

/** The names, such as BTC_USDT, of the markets that are talked about; for the money in which the user sees prices. */
export async function getAppHotMarketCms(): Promise<string[] | undefined> {
  const found = await General.ask(
    'vip',
    'getAppHotMarketCms',
    { rate: QVTransactionConfig.shareInstance.legalType },
    hotMarkets,
  )
  const names = found?.hotMarketList.map(({ marketName }) => marketName)
  return names?.length ? names : undefined
}

/** The user's favourites of one kind. */
export function favouriteRows(type: MarketTradeType): Rows | undefined {
  const names = favourites()[type]?.map(({ marketName }) => marketName)
  return names && knownMarkets().named(names, type)
}

/** The lists of a kind. */
export function areasOf(type: PageType, zones: readonly QVMarketModuleModel[] = []): readonly MarketArea[] {
  const { areaNames, spot, futures } = knownMarkets()
  if (type === 'optional')
    return (['spot', 'futures'] as const).map((kind) => ({ name: kind, type: kind, rows: favouriteRows(kind) }))
  if (type === 'futures') return futures.length ? [{ name: 'USDT', type, rows: futures }] : []
  if (type === 'spot')
    return areaNames.map((name) => ({
      name,
      type,
      rows: spot.filter(({ exchangeName, isVisible }) => isVisible && exchangeName === name),
    }))
  return zones.map(({ name, maretList }) => ({ name, type: 'spot', rows: knownMarkets().named(maretList, 'spot') }))
}
