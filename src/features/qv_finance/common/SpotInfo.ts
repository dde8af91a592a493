import { listOf, record, text } from 'platform/read'
import { General } from 'qv_common/network/General'

const assets = record({
  userAccount: record({ balances: listOf(record({ currencyType: text, available: text, frozen: text })) }),
})

export interface SpotCurrencyInfo {
  available: string
  frozen: string
}

/** What the user has of each coin in the spot account, by the names asked for; no names when it can't be known. */
export async function getSpotCurrencyInfo(coins: readonly string[]): Promise<Record<string, SpotCurrencyInfo>> {
  const reply = await General.ask('vip', 'getUserAssets', {}, assets)
  if (!reply) return {}
  return Object.fromEntries(
    coins.map((coin) => {
      const row = reply.userAccount.balances.find((one) => one.currencyType.toLowerCase() === coin.toLowerCase())
      return [coin, { available: row?.available ?? '0.00', frozen: row?.frozen ?? '0.00' }]
    }),
  )
}
