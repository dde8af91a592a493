import { observed } from 'platform/PageState'
import { listOf, or, record, text, truth, whole } from 'platform/read'
import { ofSession } from 'qv_common/model/ofSession'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { MerchantReply, type QVOtcUser } from '../model/QVOtcUser'
import { OTCNetworkUtils } from '../utils/OTCNetworkUtils'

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
const Assets = record({ userAccount: record({ balances: listOf(OTCCoinBalance), totalInRmb: or(text, '--') }) })

/** What one user has and is in the trade between people. Another session gets another object. */
class OtcSession {
  user?: QVOtcUser = undefined
  balances?: readonly OTCCoinBalance[] = undefined
  #request?: Promise<QVOtcUser | undefined>

  /** The user's own record as others see it; callers at the same time share one request. */
  requestMerchantInfo(options = {}): Promise<QVOtcUser | undefined> {
    const merchantUserId = QVUserInfoManager.sharedInstance.userInfo?.userId
    this.#request ??= OTCNetworkUtils.ask('getMerchantInfo', { merchantUserId }, MerchantReply, options).then(
      (reply) => {
        this.#request = undefined
        this.user = reply?.merchantInfo ?? this.user
        return reply?.merchantInfo
      },
    )
    return this.#request
  }

  async getUserAssets(): Promise<readonly OTCCoinBalance[] | undefined> {
    const reply = await OTCNetworkUtils.ask('getUserAssets', {}, Assets, { host: 'vip', showErrorToast: false })
    this.balances = reply?.userAccount.balances ?? this.balances
    return this.balances
  }

  balanceOf(coin: string): string {
    return this.balances?.find(({ currencyType }) => currencyType === coin)?.available ?? '0'
  }
}
export const otcSession = ofSession(() => observed(new OtcSession()))
