import { observed } from 'platform/PageState'
import { localized } from '../assets/localized'

/** The side of an order. `all` stands in filters. */
export type QVTradeType = 'buy' | 'sell' | 'all'
/** A plan order waits for a price before it becomes a limit order. */
export type QVEntrustType = 'limit' | 'plan'
/** The two kinds of margin: an account for each pair, or one for all coins. */
export type LeverType = 'isolated' | 'cross'

const leverLabels = { isolated: '逐仓', cross: '全仓' } as const
export const leverTypeText = (type: LeverType): string => localized(leverLabels[type])

const entrustLabels = { limit: '限价委托', plan: '计划委托_1' } as const
export const entrustTypeText = (type: QVEntrustType): string => localized(entrustLabels[type])

const pageLabels = { spot: '现货', lever: '杠杆', fiat: '法币', otc: 'C2C', futures: '永续' } as const
/** What the trading tab shows. */
export type PageCategory = keyof typeof pageLabels
export const pageCategoryText = (category: PageCategory): string => localized(pageLabels[category])

/** What it offers now; margin trading waits until the exchange has opened it. */
export const tradingTab = observed({ shown: ['spot', 'futures', 'otc'] as readonly PageCategory[] })
