import type { PageState } from 'platform/PageState'
import { untilDone } from 'platform/timer'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import type { MarketTradeType } from 'qv_common/utils/MarketTradeType'
import { openLogin } from 'qv_common/utils/signedIn'
import { FuturesOptionalRequest } from 'qv_trade_base/common/FuturesOptionalRequest'
import { QVSpotOptionalRequest } from 'qv_trade_base/common/QVSpotOptionalRequest'
import { marketNameOf } from 'qv_trade_base/model/marketCoins'
import type { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import { favourites } from 'qv_trade_base/utils/Favourites'
import { futuresAreaOf } from 'qv_trade_base/utils/futuresAreaOf'
import { QVMarketOptionalModelEx } from 'qv_trade_base/utils/QVMarketOptionalModelEx'
import type { Rows } from './knownMarkets'

type Market = Pick<QVMarketPriceModel, 'currencyName' | 'exchangeName' | 'marketTradeType'>

const nameOf = ({ currencyName, exchangeName }: Market) => marketNameOf(currencyName, exchangeName)

export const isFavourite = ({ currencyName, exchangeName, marketTradeType }: Market): boolean =>
  favourites().has(currencyName, exchangeName, marketTradeType)

/** Takes over what the user has changed on another device, and tells whether the exchange has answered. */
export async function requestFavourites(): Promise<boolean> {
  if (!QVUserInfoManager.sharedInstance.isLogin) return true
  // Few have any in the DQ area: nobody waits for those.
  void FuturesOptionalRequest.requestMarketOptionalList({ currencyType: 'dq' })
  const answers = await Promise.all([
    QVSpotOptionalRequest.requestMarketOptionalList(),
    FuturesOptionalRequest.requestMarketOptionalList({ currencyType: 'usdt' }),
  ])
  return !answers.includes(undefined)
}

/** Asks for them whenever a page comes to show them, and again until they have come. */
export function renewFavourites(page: PageState, isShown = () => true): void {
  page.whileVisible(
    () => [isShown() && QVUserInfoManager.sharedInstance.userId],
    (user) => (user ? untilDone(5000, requestFavourites) : undefined),
  )
}

/** Adds a market to the user's favourites, or takes it away, and tells whether that was done. */
export async function doEditUserMarketOptional(
  market: Market,
  { isWanted = !isFavourite(market), showLoading = true } = {},
): Promise<boolean> {
  if (!QVUserInfoManager.sharedInstance.isLogin) {
    void openLogin()
    return false
  }
  const status = isWanted ? '1' : '2'
  const name = nameOf(market)
  return market.marketTradeType === 'spot'
    ? QVSpotOptionalRequest.doEditUserMarketOptional(name, status, { showLoading })
    : FuturesOptionalRequest.doEditUserMarketOptional(name, status, { showLoading, currencyType: futuresAreaOf(name) })
}

/** Puts the stored favourites into the order of these rows. Only this device keeps it. */
export async function storeOrder(type: MarketTradeType, rows: Rows): Promise<void> {
  const places = new Map(rows.map((row, place) => [nameOf(row), place]))
  const placeOf = ({ marketName }: { marketName: string }) => places.get(marketName) ?? rows.length
  const list = (favourites()[type] ?? []).toSorted((a, b) => placeOf(a) - placeOf(b))
  await QVMarketOptionalModelEx.update({ list, isFutures: type === 'futures' })
}
