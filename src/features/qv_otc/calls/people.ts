import {
  done,
  type Id,
  listOf,
  number,
  or,
  record,
  recordsOf,
  text,
  textOrEmpty,
  truth,
  whole,
  wholeId,
} from 'platform/read'
import type { Look } from 'qv_common/network/moveMoney'
import { type ShownOptions, withMessage } from 'qv_common/network/withLoading'
import { QVOtcUser } from '../model/QVOtcUser'
import { member, OTCNetworkUtils, type Params } from './OTCNetworkUtils'

const Merchant = record({ merchantInfo: QVOtcUser, isBlackUser: or(number, 1) })

/** Somebody as others see them, and whether the user trades with them: 0 when that is so. */
export const getMerchant = (merchantUserId?: string, options?: ShownOptions) =>
  OTCNetworkUtils.ask('getMerchantInfo', { merchantUserId }, Merchant, options)

const MyselfDetailBean = record({
  realAuth: whole,
  userId: wholeId,
  mobileStatus: whole,
  email: textOrEmpty,
  realName: textOrEmpty,
})
export type MyselfDetailBean = ReturnType<typeof MyselfDetailBean>

export const requestUserDetail = (options?: ShownOptions) =>
  OTCNetworkUtils.ask('getUserDetail', {}, MyselfDetailBean, { host: 'user', ...options })
export const isUnderReview = ({ realAuth }: MyselfDetailBean): boolean => realAuth === 1
export const hasAdvancedAuthen = ({ realAuth }: MyselfDetailBean): boolean => [2, 8, 9, 10].includes(realAuth)

const Setup = record({ isSetNickname: or(truth, false), isSetAccount: or(truth, false) })

/** What the user has set up of what trading needs. */
export const getSetup = () => OTCNetworkUtils.ask('getFirstSetStep', {}, Setup)

const amount = or(text, '0.00')
const OTCCoinBalance = record({
  currencyType: text,
  isCanWithdraw: truth,
  isCanRecharge: truth,
  coinInRmb: amount,
  available: amount,
  frozen: amount,
  unitDecimal: whole,
  unitTag: text,
})
export type OTCCoinBalance = ReturnType<typeof OTCCoinBalance>
const Assets = member('userAccount', record({ balances: recordsOf(OTCCoinBalance), totalInRmb: or(text, '--') }))

/** The coins that the user has. */
export const getAssets = () => OTCNetworkUtils.ask('getUserAssets', {}, Assets, { host: 'vip', showErrorToast: false })
/** All coins, with nothing of any. */
export const getCoins = () =>
  OTCNetworkUtils.ask('supportCurrencyList', {}, listOf(OTCCoinBalance), { host: 'coin', showErrorToast: false })

const QVOtcUserContact = record({
  phone: textOrEmpty,
  email: textOrEmpty,
  qq: textOrEmpty,
  wechat: textOrEmpty,
  whatsApp: textOrEmpty,
  telegram: textOrEmpty,
  alipay: textOrEmpty,
  skype: textOrEmpty,
  other: textOrEmpty,
})
const Contact = member('userContact', or(QVOtcUserContact, QVOtcUserContact({})))
/** Who has told nothing has an answer without any of it. */
const readContact = (data: unknown) => done(data) && Contact(data ?? {})

/** How to reach somebody outside the exchange. */
export const getContact = (merchantUserId: string) =>
  OTCNetworkUtils.ask('getOtcUserContact', { merchantUserId }, readContact)
export const saveContact = (params: Params) => OTCNetworkUtils.ask('setOtcUserContact', params, done, withMessage)

export const stopOrders = (stops: boolean) =>
  OTCNetworkUtils.ask('settingStopAcceptOrder', { isOpen: stops ? '1' : '0' }, done, withMessage)

const QVOtcBlackUserModel = record({
  createTime: or(whole, 0),
  userId: wholeId,
  nickName: textOrEmpty,
  headImg: textOrEmpty,
})
export type QVOtcBlackUserModel = ReturnType<typeof QVOtcBlackUserModel>

/** The people with whom the user doesn't trade. */
export const getBlackUsers = (params: Params) =>
  OTCNetworkUtils.ask('getBlackUserList', params, recordsOf(QVOtcBlackUserModel))
export const blockUser = (userId: Id, blocks: boolean) =>
  OTCNetworkUtils.ask(blocks ? 'addBlackUser' : 'deleteBlackUser', { blackUserId: String(userId) }, done, withMessage)

export const report = (params: Params) => OTCNetworkUtils.ask('report', params, done, withMessage)

/** What an ordinary merchant must have at least. */
const QVOtcSetting = record({
  requireRegisterDays: number,
  requireCompletedOrderNum: number,
  requireNetAssetsCNY: number,
  ordinaryBusinessMaxMoney: number,
  certifiedBusinessMaxMoney: number,
})
export type QVOtcSetting = ReturnType<typeof QVOtcSetting>

export const getSetting = (options?: ShownOptions) => OTCNetworkUtils.ask('getOtcSetting', {}, QVOtcSetting, options)

/** Makes the user an ordinary merchant. */
export const applyBusiness = (look: Look) => OTCNetworkUtils.act('applyBusiness', {}, { look, saysDone: true })
