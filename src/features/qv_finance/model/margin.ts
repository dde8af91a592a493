import { asText, listOf, number, or, record, text, whole } from 'platform/read'
import { General } from 'qv_common/network/General'

const amount = or(asText, '0.00')

/** The isolated margin account of one pair: `c` is its coin, `f` what pays for it. */
const leverage = record({
  cShowName: text,
  cAvailable: amount,
  cCanLoanIn: amount,
  couldTransferOutCoin: amount,
  fShowName: text,
  fAvailable: amount,
  fCanLoanIn: amount,
  couldTransferOutFiat: amount,
  /** From 0, no danger, to 5. */
  status: or(whole, 0),
  /** Money against debt in percent; "-" without a debt. */
  repayLeverShow: or(asText, '-'),
})
export type Leverage = ReturnType<typeof leverage>
const accounts = record({ levers: listOf(leverage) })
const pairs = record({
  transPairs: listOf(record({ currencyType: text, exchangeType: text, lever: or(number, 0) })),
})

/** The isolated accounts that the user has; nothing on a failure. */
export const requestLeverFunds = async (): Promise<Leverage[] | undefined> =>
  (await General.ask('vip', 'getLeverFunds', {}, accounts))?.levers

/** The same, then the pairs that may have one. */
export async function requestIsolatedLeverAccountList(): Promise<Leverage[] | undefined> {
  const [own, all] = await Promise.all([requestLeverFunds(), General.ask('vip', 'getNewAllPairsV3', {}, pairs)])
  if (!own || !all) return
  const names = new Set(own.map(({ cShowName, fShowName }) => `${cShowName}/${fShowName}`))
  const others = all.transPairs
    .filter(({ lever, currencyType, exchangeType }) => lever === 1 && !names.has(`${currencyType}/${exchangeType}`))
    .map(({ currencyType, exchangeType }) => leverage({ cShowName: currencyType, fShowName: exchangeType }))
  return [...own, ...others]
}

/** What the cross account holds of a coin. */
const crossCoin = record({ key: text, amount, canLoanIn: amount, canTransferOut: amount, amountToCny: amount })
export type CrossLeverList = ReturnType<typeof crossCoin>
const crossAccount = record({ list: or(listOf(crossCoin), []) })

/** A row for each coin of the cross account; nothing on a failure. */
export const requestCrossLeverAccountList = async (): Promise<CrossLeverList[] | undefined> =>
  (await General.ask('cross', 'assets', {}, crossAccount))?.list
