import { asTextOrEmpty, done, listOf, or, record, recordsOf, textOrEmpty, truth } from 'platform/read'
import { General } from 'qv_common/network/General'
import { withMessage } from 'qv_common/network/withLoading'

const recharge = record({
  /** The row "accountMemo" must go with the address. */
  rechargeAddrs: listOf(record({ name: asTextOrEmpty, value: asTextOrEmpty, key: asTextOrEmpty })),
  rechargeQRCode: textOrEmpty,
  isEth: truth,
})
export type Recharge = ReturnType<typeof recharge>

/** Where a coin is sent. The name is that of the coin or of one of its chains. */
export const requestGetCoinAddress = (currencyType: string): Promise<Recharge | undefined> =>
  General.ask('vip', 'getRechargeAddress', { currencyType }, recharge)

/** What an address of a coin consists of: "address", or "account" and "accountMemo". Nothing when it can't be known. */
export const requestAddressKinds = async (coin: string): Promise<string[] | undefined> =>
  (await requestGetCoinAddress(coin))?.rechargeAddrs.map(({ key }) => key)

/** The account that receives deposits. */
export type ESelectToupAccountType = 'spot' | 'futures'

export async function requestGetRechargeToConfig(currency: string): Promise<ESelectToupAccountType | undefined> {
  const reply = await General.ask(
    'user',
    'getRechargeToConfig',
    { currency },
    record({ rechargeToType: asTextOrEmpty }),
  )
  return reply?.rechargeToType ? (reply.rechargeToType === '1' ? 'spot' : 'futures') : undefined
}

/** Whether the exchange took it on; the user reads its answer. */
export async function requestUpdateRechargeToConfig(currency: string, account: ESelectToupAccountType) {
  const params = { currency, type: account === 'spot' ? '1' : '2' }
  return (await General.ask('user', 'updateRechargeToConfig', params, done, withMessage)) ?? false
}

const popup = record({ popup: truth, popupContent: textOrEmpty, showTips: or(truth, false), tips: textOrEmpty })
const popups = record({ config: or(popup, undefined) })

/** What users shall read before they deposit or withdraw a coin, and what stands in the notes of the page; '' for nothing. */
export async function requestGetPopConfig(coinName: string, isDeposit: boolean) {
  const reply = await General.ask('vip', 'getPopConfig', { coinName, type: isDeposit ? '1' : '2' }, popups)
  const { popup, popupContent = '', showTips, tips = '' } = reply?.config ?? {}
  return { notice: popup ? popupContent : '', tips: showTips ? tips : '' }
}

const settings = record({
  elementSettings: recordsOf(record({ element: asTextOrEmpty, tips: asTextOrEmpty, showTips: asTextOrEmpty })),
})

/** A coin's notice for a place of a page, if one is to be shown. */
export async function requestElementTips(coin: string, place: 'warning' | 'isInnerTransfer') {
  const reply = await General.ask('vip', 'getElementSettings', {}, settings)
  const own = reply?.elementSettings.findLast(({ element }) => {
    const [, itsCoin, itsPlace] = element.split('_')
    return itsCoin === coin && itsPlace === place
  })
  return own?.showTips === '1' ? own.tips : undefined
}
