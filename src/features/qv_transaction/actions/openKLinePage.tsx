import { pushPage } from 'qv_common/navigator/QVNavigator'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import type { KLineDataPresenterInterface } from 'qv_trade_base/kline/KLineSource'

/** What spot trading hands to others, as the contract modules do for theirs. */
export const spotPresenter: KLineDataPresenterInterface = {
  family: 'spot',
  open: async (currency, exchange) => (await import('../pages/chart/spotMarkets')).openSpotMarket(currency, exchange),
}

interface Opening {
  currency?: string
  exchange?: string
  areaType?: string
  /** The account that its buttons trade with. */
  category?: TransactionCategory
  /** The family that the market belongs to; spot without it. */
  presenterInterface?: KLineDataPresenterInterface
}

/** Opens the page of one market. */
export function openKLinePage(opening: Opening): Promise<unknown> {
  const { currency = 'QV', exchange = 'DQ', areaType, category = 'spot', presenterInterface = spotPresenter } = opening
  return pushPage('QVKLinePage', async () => {
    const [{ QVKLinePage }, source] = await Promise.all([
      import('../pages/chart/QVKLinePage'),
      presenterInterface.open(currency, exchange, areaType),
    ])
    return <QVKLinePage source={source} category={category} />
  })
}
