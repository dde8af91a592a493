import {
  type CrossLeverList,
  isCoin,
  isPair,
  type Leverage,
  requestCrossLeverAccountList,
  requestLeverFunds,
} from './margin'

/** What the user has and may borrow in the isolated account of a pair: null without one, nothing when it can't be known. */
export async function getIsolatedLeverCurrencyInfo(coin: string, market: string): Promise<Leverage | null | undefined> {
  const accounts = await requestLeverFunds()
  return accounts && (accounts.find((account) => isPair(account, coin, market)) ?? null)
}

/** What the user has and may borrow of each coin in the cross account, by the names asked for. */
export async function getCrossLeverCurrencyInfo(
  coins: readonly string[],
): Promise<Record<string, CrossLeverList | undefined>> {
  const list = await requestCrossLeverAccountList()
  return list ? Object.fromEntries(coins.map((coin) => [coin, list.find((row) => isCoin(row, coin))])) : {}
}
