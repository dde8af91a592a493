import { asText, listOf, or, record, text, whole } from 'platform/read'
import { General } from 'qv_common/network/General'

const amount = or(asText, '0.00')
/** The isolated margin account of one pair: `c` is its coin, `f` what pays for it. */
const pairAccount = record({
  cShowName: text,
  cAvailable: amount,
  cCanLoanIn: amount,
  fShowName: text,
  fAvailable: amount,
  fCanLoanIn: amount,
  /** From 0, no danger, to 5. */
  status: or(whole, 0),
  /** Money against debt in percent; "-" without a debt. */
  repayLeverShow: or(asText, '-'),
})
export type IsolatedLeverCurrencyInfo = ReturnType<typeof pairAccount>
const pairAccounts = record({ levers: listOf(pairAccount) })

const crossCoin = record({ key: text, amount, canLoanIn: amount })
export type CrossLeverCurrencyInfo = ReturnType<typeof crossCoin>
const crossAccount = record({ list: or(listOf(crossCoin), []) })

const isSame = (a: string, b: string) => a.toLowerCase() === b.toLowerCase()

/** What the user has and may borrow in the isolated account of a pair: null without one, nothing when it can't be known. */
export async function getIsolatedLeverCurrencyInfo(
  coin: string,
  market: string,
): Promise<IsolatedLeverCurrencyInfo | null | undefined> {
  const reply = await General.ask('vip', 'getLeverFunds', {}, pairAccounts)
  if (!reply) return
  return reply.levers.find(({ cShowName, fShowName }) => isSame(cShowName, coin) && isSame(fShowName, market)) ?? null
}

/** What the user has and may borrow of each coin in the cross account, by the names asked for. */
export async function getCrossLeverCurrencyInfo(
  coins: readonly string[],
): Promise<Record<string, CrossLeverCurrencyInfo | undefined>> {
  const reply = await General.ask('cross', 'assets', {}, crossAccount)
  return reply ? Object.fromEntries(coins.map((coin) => [coin, reply.list.find(({ key }) => isSame(key, coin))])) : {}
}
