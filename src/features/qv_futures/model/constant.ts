import { localized } from '../assets/localized'
import type { AreaType } from './areas'

// What the contract pages choose between, with the codes by which the exchange knows it.

const areaLabels = { U: 'U本位永续', competition: '竞赛100', DQ: 'DQ合约' } as const
export const areaTypeText = (area: AreaType): string => localized(areaLabels[area])

/** How many fraction digits the prices and the amounts of a market have. */
export interface Digits {
  priceDecimal: number
  amountDecimal: number
}

export type FuturesMarginMode = 'isolated' | 'cross'
export type FuturesPositionMode = 'oneway' | 'hedge'
export const marginModeCodes = { isolated: '1', cross: '2' } as const
export const positionModeCodes = { oneway: '1', hedge: '2' } as const
export const marginModeOf = (code: string): FuturesMarginMode => (code === '1' ? 'isolated' : 'cross')
export const positionModeOf = (code: string): FuturesPositionMode => (code === '1' ? 'oneway' : 'hedge')
export const marginModeText = (mode: FuturesMarginMode): string => localized(mode === 'isolated' ? '逐仓' : '全仓')
export const positionModeText = (mode: FuturesPositionMode): string => localized(mode === 'oneway' ? '单向' : '双向')

const entrustTypes = {
  limit: { action: '1', label: '限价委托' },
  market: { action: '', label: '市价委托' },
  plan: { action: '1', label: '计划委托' },
  ioc: { action: '3', label: 'IOC订单' },
  maker: { action: '4', label: '只做Maker' },
} as const
/** The kinds of orders that the form offers. */
export type FuturesEntrustType = keyof typeof entrustTypes
export const entrustTypeList = Object.keys(entrustTypes) as FuturesEntrustType[]
export const entrustTypeText = (type: FuturesEntrustType): string => localized(entrustTypes[type].label)

const marketPrices = {
  market: { action: '2', label: '市价委托2' },
  one: { action: '11', label: '对手价1挡' },
  five: { action: '12', label: '对手价5挡' },
} as const
/** What a market order takes: any price, the best one, or the best five. */
export type MarketPriceType = keyof typeof marketPrices
export const marketPriceTypeList = Object.keys(marketPrices) as MarketPriceType[]
export const marketPriceTypeText = (type: MarketPriceType): string => localized(marketPrices[type].label)

/** How a position is closed: at a price, or as a market order. */
export type CloseType = 'limit' | MarketPriceType
export const closeTypeText = (type: CloseType): string =>
  type === 'limit' ? entrustTypeText(type) : marketPriceTypeText(type)
export const closeActionOf = (type: CloseType): string =>
  type === 'limit' ? entrustTypes.limit.action : marketPrices[type].action

export const actionOf = (type: FuturesEntrustType, price: MarketPriceType): string =>
  type === 'market' ? marketPrices[price].action : entrustTypes[type].action

/** The sides of an order by their codes. */
export const FuturesSide = {
  open_long: '1',
  open_short: '2',
  close_long: '3',
  close_short: '4',
  oneway_long: '5',
  oneway_short: '6',
  oneway_close: '0',
} as const
export type FuturesSide = keyof typeof FuturesSide

const sideLabels = [undefined, '开多', '开空', '平多', '平空', '开多', '开空', '平多', '平空'] as const
/** What an order does, by the code of its side; "--" for a code that is not known. */
export function sideText(code: string | number): string {
  const label = sideLabels[Number(code)]
  return label ? localized(label) : '--'
}

const orderFilters = { all: '所有委托', limited: '限价委托', plan: '计划委托', stop: '止盈止损' } as const
/** Which open orders are listed. */
export type EntrustOrderType = keyof typeof orderFilters
export const entrustOrderTypeList = Object.keys(orderFilters) as EntrustOrderType[]
export const entrustOrderTypeText = (type: EntrustOrderType): string => localized(orderFilters[type])

export type EntrustListType = 'entrust' | 'positions'
