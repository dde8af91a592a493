import { isSame } from 'qv_common/utils/isSame'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { requestUserAssets } from './CoinBalance'

export interface SpotCurrencyInfo {
  available: string
  frozen: string
}

/** The exchange may write a small amount with an exponent. */
const plain = (amount = '0.00') => StringUtil.convertAsOrigin2(amount)

/** What the user has of each coin in the spot account, by the names asked for; no names when it can't be known. */
export async function getSpotCurrencyInfo(coins: readonly string[]): Promise<Record<string, SpotCurrencyInfo>> {
  const own = await requestUserAssets()
  if (!own) return {}
  return Object.fromEntries(
    coins.map((coin) => {
      const row = own.find(({ currencyType }) => isSame(currencyType, coin))
      return [coin, { available: plain(row?.available), frozen: plain(row?.frozen) }]
    }),
  )
}
