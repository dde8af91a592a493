import { elapsed } from 'platform/now'
import {
  asText,
  asTextOrEmpty,
  at,
  done,
  jsonText,
  listOf,
  number,
  or,
  record,
  recordsOf,
  text,
  textOrEmpty,
  truth,
} from 'platform/read'
import type { SecurityProofs } from 'qv_common/mixin/askSecurity'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { General } from 'qv_common/network/General'
import { type ShownOptions, withMessage } from 'qv_common/network/withLoading'
import { isSame } from 'qv_common/utils/isSame'

const withdrawCoin = record({
  /** The chain's number. */
  fatherFundsType: number,
  showName: text,
  withdrawConfirmTimes: asTextOrEmpty,
})
export type WithdrawCoin = ReturnType<typeof withdrawCoin>

/** A chain on which a coin comes in, with the name under which its address is asked for. */
const linkCoin = record({ showName: text, coinName: text, blockChain: number })
export type LinkCoin = ReturnType<typeof linkCoin>

const coinInfo = record({
  currencyType: text,
  minCash: or(asText, '0'),
  withdrawCoins: or(listOf(withdrawCoin), undefined),
  withdrawConfirmTimes: asTextOrEmpty,
  linkCoins: at('linkCoin', or(jsonText(listOf(linkCoin)), undefined)),
  /** "1" where deposits may go to the futures account. */
  recharge2F: or(asText, '0'),
})
export type CoinInfoItem = ReturnType<typeof coinInfo>
const coinInfos = record({ currencyDatas: listOf(coinInfo) })

const askCoins = () => General.ask('vip', 'getCurrencyData', {}, coinInfos)
let ahead: { reply: ReturnType<typeof askCoins>; time: number } | undefined

/** What the page of a coin needs is on its way while the user picks that coin. */
export function askCoinsAhead(): void {
  ahead = { reply: askCoins(), time: Date.now() }
}

/** What deposits and withdrawals of a coin have to know; nothing when it can't be known. */
export async function requestCoinInfo(coin: string): Promise<CoinInfoItem | undefined> {
  const reply = (ahead && elapsed(ahead.time) < 30_000 ? await ahead.reply : undefined) ?? (await askCoins())
  // A coin that the exchange says nothing about has neither networks nor a minimum.
  return (
    reply &&
    (reply.currencyDatas.find(({ currencyType }) => isSame(currencyType, coin)) ?? coinInfo({ currencyType: coin }))
  )
}

const feeInfo = record({ id: text, counterFee: text })
export type FeeInfo = ReturnType<typeof feeInfo>
const feeInfos = record({ first: at('feeInfos.0', feeInfo) })

/** What a withdrawal costs on a chain, or for a coin without chains. */
export async function requestGetCounterFee(
  currencyType: string,
  chain?: WithdrawCoin,
  options?: ShownOptions,
): Promise<FeeInfo | undefined> {
  const params = { currencyType, blockChain: chain && String(chain.fatherFundsType) }
  return (await General.ask('vip', 'getCounterFee', params, feeInfos, options))?.first
}

const savedAddress = record({
  id: text,
  address: text,
  /** How the user calls it. */
  memo: textOrEmpty,
  blockChain: number,
  blockChainDesc: textOrEmpty,
  isWhite: or(truth, false),
})
export type WithdrawAddress = ReturnType<typeof savedAddress>

/** The addresses that the user has saved for a coin. */
export const requestWithdrawAddress = async (currencyType: string): Promise<WithdrawAddress[] | undefined> =>
  (
    await General.ask(
      'vip',
      'getWithdrawAddressOfAll',
      { currencyType },
      record({ withdrawAddrs: recordsOf(savedAddress) }),
    )
  )?.withdrawAddrs

/** Each shows the exchange's words, and says whether it was done. */
const change = async (host: 'vip' | 'coin', method: string, params: Record<string, string>) =>
  (await General.ask(host, method, params, done, withMessage)) ?? false

export const requestDeleteWithdrawAddress = (currencyType: string, { id }: WithdrawAddress) =>
  change('vip', 'deleteWithdrawAddress', { currencyType, receiveId: id })

export const requestCreateWithdrawAddress = (params: Record<string, string>) =>
  change('vip', 'createWithdrawAddress', params)

/** Puts a saved address on the white list, or takes it off. */
export const requestSetUpWhiteAddress = (
  currencyType: string,
  { id, isWhite }: WithdrawAddress,
  proofs: SecurityProofs,
) => change('coin', 'setupWhiteAddress', { currencyType, type: isWhite ? '0' : '1', receiveAddressId: id, ...proofs })

/** The user may withdraw to addresses of the white list only. */
export const isWhiteMode = (): boolean => QVUserInfoManager.sharedInstance.user.addressWhiteMode === 'true'
