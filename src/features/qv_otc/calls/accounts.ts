import { asTextOrEmpty, type Id, listOf, number, or, record, recordsOf, text, textOrEmpty } from 'platform/read'
import type { Look } from 'qv_common/network/moveMoney'
import type { ShownOptions } from 'qv_common/network/withLoading'
import { QVOtcUserAccount } from '../model/QVOtcUserAccount'
import { member, OTCNetworkUtils, type Params } from './OTCNetworkUtils'

const Accounts = member('userAccount', recordsOf(QVOtcUserAccount))

/** Where others send money to the user. */
export const getAccounts = (options?: ShownOptions) => OTCNetworkUtils.ask('getOtcUserAccount', {}, Accounts, options)

/** The same for certified merchants. */
export const getMerchantAccounts = (options?: ShownOptions) =>
  OTCNetworkUtils.ask('getOtcUserAccountByCurrency', { currency: 'ALL' }, Accounts, options)

/** Where the money of an order goes. */
export const getAccountsOfOrder = (orderId: Id, options?: ShownOptions) =>
  OTCNetworkUtils.ask('getOtcUserAccountByOrder', { orderId: String(orderId) }, Accounts, options)

export const addAccount = (params: Params, look: Look) =>
  OTCNetworkUtils.act('setOtcAccount', params, { look, saysDone: true })
export const deleteAccount = (params: Params, look: Look) =>
  OTCNetworkUtils.act('deleteOtcAccount', params, { look, saysDone: true })

const QVOtcPayWay = record({
  /** The number by which offers, orders and accounts name the pay way. */
  accountType: number,
  payName: text,
  enPayName: text,
  iconUrl: text,
  /** The form of its accounts: 1 a bank's, 2 a bank's abroad, 3 with a payment code, 4 other. */
  type: number,
})
export type QVOtcPayWay = ReturnType<typeof QVOtcPayWay>
export const readPayWays = listOf(QVOtcPayWay)
const PayWays = record({
  ver: or(number, 0),
  /** Not there when what the device keeps is the newest. */
  payway: or((received) => ({ received, items: readPayWays(received) }), undefined),
})

/** The pay ways that came after a version. */
export const getPayWays = (ver: string) =>
  OTCNetworkUtils.ask('getOtcPayway', { ver }, PayWays, { showErrorToast: false })

/** A bank at which somebody can have an account. */
const QVBankModel = record({ id: asTextOrEmpty, name: text, img: textOrEmpty })
export type QVBankModel = ReturnType<typeof QVBankModel>
const Banks = member('rechargeBanks', listOf(QVBankModel))

/** The banks, or those of Vietnam alone. */
export const getBankList = (isVietnam = false) =>
  OTCNetworkUtils.ask('getRechargeBank', { version: '', uses: '1', payType: isVietnam ? '21' : undefined }, Banks, {
    showErrorToast: false,
  })

/** Some accounts have a bank's number where its name should be. */
export const bankNameOf = (name: string, banks?: readonly QVBankModel[]): string =>
  banks?.find(({ id }) => id === name)?.name ?? name
