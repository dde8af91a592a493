import { requestUserAssets } from '../model/CoinBalance'

export interface SpotCurrencyInfo {
  available: string
  frozen: string
}

/** What the user has of each coin in the spot account, by the names asked for; no names when it can't be known. */
export async function getSpotCurrencyInfo(coins: readonly string[]): Promise<Record<string, SpotCurrencyInfo>> {
  const own = await requestUserAssets()
  if (!own) return {}
  return Object.fromEntries(
    coins.map((coin) => {
      const row = own.find(({ currencyType }) => currencyType.toLowerCase() === coin.toLowerCase())
      return [coin, { available: row?.available ?? '0.00', frozen: row?.frozen ?? '0.00' }]
    }),
  )
}
