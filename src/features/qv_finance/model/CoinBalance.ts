import { asText, listOf, or, record, text, truth, whole } from 'platform/read'
import { General } from 'qv_common/network/General'
import type { ShownOptions } from 'qv_common/network/withLoading'
import { StringUtil } from 'qv_common/utils/StringUtil'

const coin = {
  currencyType: text,
  isCanWithdraw: truth,
  isCanRecharge: truth,
  unitDecimal: whole,
  unitTag: text,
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

/** Every coin of the exchange, with nothing of it; nothing on a failure. */
export async function requestSpotAllCurrencyList(options?: ShownOptions): Promise<CoinBalance[] | undefined> {
  const coins = await General.ask('coin', 'supportCurrencyList', {}, listOf(supportedCoin), options)
  for (const one of coins ?? []) coinInfoMap.set(one.currencyType.toUpperCase(), one)
  return coins?.map((one) => ({ ...one, ...empty }))
}

const userAssets = record({ userAccount: record({ balances: listOf(balance) }) })

/** The coins that the user has, or once had; nothing on a failure. */
export const requestUserAssets = async (options?: ShownOptions): Promise<CoinBalance[] | undefined> =>
  (await General.ask('vip', 'getUserAssets', {}, userAssets, options))?.userAccount.balances

/** The same with what the tokens among them stand for, then the exchange's other coins. */
export async function requestSpotCurrencyList(options?: ShownOptions): Promise<CoinBalance[] | undefined> {
  const [own, all] = await Promise.all([requestUserAssets(options), requestSpotAllCurrencyList()])
  if (!own || !all) return
  const known = new Map(all.map((one) => [one.currencyType, one]))
  const held = own.map((one) => ({
    ...one,
    auditFundsType: known.get(one.currencyType)?.auditFundsType,
  }))
  const names = new Set(held.map(({ currencyType }) => currencyType))
  return [...held, ...all.filter(({ currencyType }) => !names.has(currencyType))]
}
