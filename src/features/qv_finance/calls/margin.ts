import {
  asText,
  asTextOrDashes,
  asTextOrEmpty,
  listOf,
  number,
  or,
  record,
  recordsOf,
  text,
  whole,
} from 'platform/read'
import { General } from 'qv_common/network/General'
import { isSame } from 'qv_common/utils/isSame'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { asAmount } from '../model/FinanceFilter'

const amount = or(asAmount, '0.00')

/** The isolated margin account of one pair: `c` is its coin, `f` what pays for it. */
export const leverage = record({
  cShowName: text,
  cAvailable: amount,
  cAvailableCNY: amount,
  cAvailableUSD: amount,
  cFreeze: amount,
  cLoanIn: amount,
  cOverdraft: amount,
  cCanLoanIn: amount,
  cNetCNY: amount,
  cNetUSD: amount,
  cNetBtc: amount,
  couldTransferOutCoin: amount,
  fShowName: text,
  fAvailable: amount,
  fAvailableCNY: amount,
  fAvailableUSD: amount,
  fFreeze: amount,
  fLoanIn: amount,
  fOverdraft: amount,
  fCanLoanIn: amount,
  fNetCNY: amount,
  fNetUSD: amount,
  fNetBtc: amount,
  couldTransferOutFiat: amount,
  /** Of both coins together. */
  totalConvertCNY: amount,
  loanInConvertCNY: amount,
  /** The price at which the account is sold. */
  unwindPrice: amount,
  /** How many times its own money it may trade with. */
  leverMultiple: asTextOrEmpty,
  level: or(asText, '1'),
  /** From 0, no danger, to 5. */
  status: or(whole, 0),
  /** Money against debt in percent; "-" without a debt. */
  repayLeverShow: or(asText, '-'),
})
export type Leverage = ReturnType<typeof leverage>

/** One of the two coins of an isolated account. */
const sideOf = (account: Leverage, letter: 'c' | 'f') => ({
  coin: account[`${letter}ShowName`],
  available: account[`${letter}Available`],
  availableCny: account[`${letter}AvailableCNY`],
  availableUsd: account[`${letter}AvailableUSD`],
  total: StringUtil.addDecStr(account[`${letter}Available`], account[`${letter}Freeze`]),
  borrowed: account[`${letter}LoanIn`],
  interest: account[`${letter}Overdraft`],
  netCny: account[`${letter}NetCNY`],
  netUsd: account[`${letter}NetUSD`],
  netBtc: account[`${letter}NetBtc`],
})
export type PairSide = ReturnType<typeof sideOf>
/** First the coin, then what pays for it. */
export const sidesOf = (account: Leverage) => [sideOf(account, 'c'), sideOf(account, 'f')] as const

export const isPair = ({ cShowName, fShowName }: Leverage, coin: string, quote: string): boolean =>
  isSame(cShowName, coin) && isSame(fShowName, quote)

const accounts = record({ levers: recordsOf(leverage) })
const pairs = record({
  transPairs: listOf(record({ currencyType: text, exchangeType: text, lever: or(number, 0) })),
})

/** The isolated accounts that the user has; nothing on a failure. */
export const requestLeverFunds = async (): Promise<Leverage[] | undefined> =>
  (await General.ask('vip', 'getLeverFunds', {}, accounts))?.levers

/** An account that nothing has ever come to. */
export const emptyLeverage = (cShowName: string, fShowName: string): Leverage => leverage({ cShowName, fShowName })

/** The pairs that may have one, the same for everybody: the last answer holds until there is another. */
let allPairs: readonly Leverage[] | undefined
/** Nobody knows yet which pairs there are besides the user's own. */
export const lacksPairs = (): boolean => !allPairs

async function requestPairs(): Promise<void> {
  const answer = await General.ask('vip', 'getNewAllPairsV3', {}, pairs)
  allPairs =
    answer?.transPairs
      .filter(({ lever }) => lever === 1)
      .map(({ currencyType, exchangeType }) => emptyLeverage(currencyType, exchangeType)) ?? allPairs
}

/** The accounts that the user has, then the other pairs, if these are known. */
export async function requestIsolatedLeverAccountList(): Promise<Leverage[] | undefined> {
  const [own] = await Promise.all([requestLeverFunds(), requestPairs()])
  if (!own) return
  const found = new Map<string, Leverage>()
  for (const account of [...own, ...(allPairs ?? [])]) {
    const name = `${account.cShowName}/${account.fShowName}`.toUpperCase()
    if (!found.has(name)) found.set(name, account)
  }
  return [...found.values()]
}

/** What the cross account holds of a coin. */
const crossCoin = record({
  key: text,
  amount,
  freeze: amount,
  loanIn: amount,
  overdraft: amount,
  canLoanIn: amount,
  canTransferOut: amount,
  amountToCny: amount,
})
export type CrossLeverList = ReturnType<typeof crossCoin>
export const isCoin = ({ key }: CrossLeverList, coin: string): boolean => isSame(key, coin)

/** With what is frozen. */
export const totalOf = ({ amount, freeze }: CrossLeverList): string => StringUtil.addDecStr(amount, freeze)

const crossAccount = record({
  /** How endangered it is, as with an isolated account. */
  status: or(asText, '0'),
  repayLevelShow: asTextOrDashes,
  list: recordsOf(crossCoin),
})
export type CrossLeverAssets = ReturnType<typeof crossAccount>

/** The cross account with a row for each coin; nothing on a failure. */
export const requestCrossLeverAssets = (): Promise<CrossLeverAssets | undefined> =>
  General.ask('cross', 'assets', {}, crossAccount)

export const requestCrossLeverAccountList = async (): Promise<CrossLeverList[] | undefined> =>
  (await requestCrossLeverAssets())?.list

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
