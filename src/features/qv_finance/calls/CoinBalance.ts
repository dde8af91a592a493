import { asText, listOf, or, record, recordsOf, text, textOrEmpty, truth, whole } from 'platform/read'
import { General } from 'qv_common/network/General'
import type { ShownOptions } from 'qv_common/network/withLoading'
import { isSame } from 'qv_common/utils/isSame'
import { StringUtil } from 'qv_common/utils/StringUtil'

const coin = {
  currencyType: text,
  isCanWithdraw: truth,
  isCanRecharge: truth,
  unitDecimal: whole,
  unitTag: textOrEmpty,
}
const value = or(asText, '0.00')
const balance = record({
  ...coin,
  available: text,
  frozen: text,
  coinInRmb: text,
  coinInUsdt: value,
  coinInDQ: value,
  coinInBtc: value,
  auditFundsType: or(asText, undefined),
})
const supportedCoin = record({ ...coin, auditFundsType: or(asText, undefined) })

/** A coin of the spot account. Tokens of funds that are looked into name what they stand for. */
export type CoinBalance = ReturnType<typeof balance>

const empty = {
  available: '0.00',
  frozen: '0.00',
  coinInRmb: '0.00',
  coinInUsdt: '0.00',
  coinInDQ: '0.00',
  coinInBtc: '0.00',
}

export const CoinBalance = {
  /** With what is frozen, in plain digits. */
  totalAssetStr({ available, frozen }: CoinBalance): string {
    const total = StringUtil.addDecStr(available, frozen)
    return StringUtil.isZero(total) ? '0.00' : total
  },
  availableStr: ({ available }: CoinBalance): string =>
    StringUtil.isZero(available) ? '0.00' : StringUtil.convertAsOrigin(available),
}

/** What can be done with each coin, by its code in capitals, as the exchange has last told it. */
export const coinInfoMap = new Map<string, Pick<CoinBalance, 'currencyType' | 'isCanRecharge' | 'isCanWithdraw'>>()

/** The same for everybody, so the last answer holds until there is another. */
let allCoins: readonly CoinBalance[] | undefined
/** Nobody knows yet which coins there are besides the user's own. */
export const lacksCoins = (): boolean => !allCoins

function note(coins: readonly CoinBalance[] = []): void {
  for (const one of coins) coinInfoMap.set(one.currencyType.toUpperCase(), one)
}

/** Every coin of the exchange, with nothing of it; nothing on a failure. */
export async function requestSpotAllCurrencyList(options?: ShownOptions): Promise<readonly CoinBalance[] | undefined> {
  const answer = await General.ask('coin', 'supportCurrencyList', {}, listOf(supportedCoin), options)
  const coins = answer?.map((one) => ({ ...one, ...empty }))
  note(coins)
  allCoins = coins ?? allCoins
  return coins
}

const userAssets = record({ userAccount: record({ balances: recordsOf(balance) }) })

/** The coins that the user has, or once had; nothing on a failure. */
export async function requestUserAssets(options?: ShownOptions): Promise<CoinBalance[] | undefined> {
  const coins = (await General.ask('vip', 'getUserAssets', {}, userAssets, options))?.userAccount.balances
  note(coins)
  return coins
}

/** What the user has of a coin by now; nothing on a failure. */
export async function requestAgain(coin: CoinBalance): Promise<CoinBalance | undefined> {
  const coins = await requestUserAssets()
  return coins && (coins.find(({ currencyType }) => isSame(currencyType, coin.currencyType)) ?? { ...coin, ...empty })
}

/** The same with what the tokens among them stand for, then the exchange's other coins, if these are known. */
export async function requestSpotCurrencyList(options?: ShownOptions): Promise<CoinBalance[] | undefined> {
  const [own] = await Promise.all([requestUserAssets(options), requestSpotAllCurrencyList()])
  if (!own) return
  const rest = new Map(allCoins?.map((one) => [one.currencyType.toUpperCase(), one]))
  const held = own.map((one) => {
    const name = one.currencyType.toUpperCase()
    const { auditFundsType } = rest.get(name) ?? one
    rest.delete(name)
    return { ...one, auditFundsType }
  })
  return [...held, ...rest.values()]
}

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
