import type { PageState } from 'platform/PageState'
import type { MarketTradeType } from 'qv_common/utils/MarketTradeType'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { futuresPrices } from 'qv_trade_base/common/futuresPrices'
import type { MarketPrice, MarketPrices } from 'qv_trade_base/common/MarketPrices'
import { spotPrices } from 'qv_trade_base/common/spotPrices'
import type { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import type { Rows } from './knownMarkets'

const prices: Record<MarketTradeType, () => MarketPrices> = { spot: spotPrices, futures: futuresPrices }
const types = ['spot', 'futures'] as const

export const priceOf = ({ marketTradeType, symbol }: QVMarketPriceModel): MarketPrice =>
  prices[marketTradeType]().of(symbol)

/** With the fraction digits that the market has. */
export const shownPrice = ({ priceDecimal }: QVMarketPriceModel, { last }: MarketPrice): string =>
  (priceDecimal ? StringUtil.withDecimal(last, Number(priceDecimal)) : last) || '--'

/** Whether one of them grows old, because it can't be had. */
export const isLost = (rows: Rows = []): boolean =>
  types.some((type) => prices[type]().isLost && rows.some((row) => row.marketTradeType === type))

let reloading: Promise<boolean> | undefined

/** Asks at once for the prices of everything in view, and tells whether they came. */
export function reloadPrices(): Promise<boolean> {
  reloading ??= Promise.all(types.map((type) => prices[type]().reload()))
    .then((answers) => answers.every(Boolean))
    .finally(() => {
      reloading = undefined
    })
  return reloading
}

interface Wanted {
  /** Nothing, or none, while there is nothing to follow. */
  rows: () => Rows | undefined
  /** They are all the markets of this area. */
  area?: () => string | undefined
}

/** Keeps the prices of a page's rows current while it is in view. */
export function followPrices(page: PageState, { rows, area }: Wanted): void {
  // By symbols: the same markets in new rows are not asked for anew.
  const symbols = (type: MarketTradeType) =>
    (rows() ?? []).flatMap((row) => (row.marketTradeType === type ? row.symbol : [])).join()
  for (const type of types)
    page.whileVisible(
      () => [symbols(type), area?.()],
      (symbols, area) => (symbols ? prices[type]().follow({ symbols: symbols.split(','), area }) : undefined),
    )
}
