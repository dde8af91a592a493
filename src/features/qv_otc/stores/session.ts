import { observed } from 'platform/PageState'
import { ofSession } from 'qv_common/model/ofSession'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { Balance } from 'qv_common/utils/Loaded'
import { Newest } from 'qv_common/utils/Newest'
import { getAssets, getCoins, getMerchant, type OTCCoinBalance } from '../calls/people'
import type { QVOtcUser } from '../model/QVOtcUser'

/** What one user has and is in the trade between people. Another session gets another object. */
class OtcSession {
  user?: QVOtcUser = undefined
  /** What is here of every coin, also of those of which there is nothing. */
  readonly assets = new Balance<readonly OTCCoinBalance[]>(async () => {
    const [assets, coins = []] = await Promise.all([getAssets(), getCoins()])
    if (!assets) return
    const held = new Set(assets.balances.map(({ currencyType }) => currencyType))
    this.totalInRmb = assets.totalInRmb
    return [...assets.balances, ...coins.filter(({ currencyType }) => !held.has(currencyType))]
  })
  totalInRmb = '--'
  /** For how many days the user has been trading here; nothing until a list of offers has told. */
  registerDays?: number = undefined
  #request?: Promise<QVOtcUser | undefined>
  readonly #users = new Newest()

  /** The user's own record as others see it; callers at the same time share one request. */
  requestMerchantInfo(options = {}): Promise<QVOtcUser | undefined> {
    return this.#request ?? this.askUser(options)
  }

  /** For after a change of it, also one of which nobody knows whether it was made. */
  renewMerchantInfo(options = {}): Promise<QVOtcUser | undefined> {
    this.#users.change()
    return this.askUser(options)
  }

  private askUser(options: object): Promise<QVOtcUser | undefined> {
    const merchantUserId = QVUserInfoManager.sharedInstance.userId
    const counts = this.#users.ask()
    // The record that is held still serves.
    const shown = { showErrorToast: !this.user, ...options }
    const request: Promise<QVOtcUser | undefined> = getMerchant(merchantUserId, shown).then((reply) => {
      if (this.#request === request) this.#request = undefined
      if (reply && counts()) this.user = reply.merchantInfo
      // Whoever asked before a change gets what is true after it.
      return this.#request ?? (reply && this.user)
    })
    this.#request = request
    return request
  }

  /** The same record, from here when it is here. */
  async getOtcUserInfo(options = {}): Promise<QVOtcUser | undefined> {
    return this.user ?? this.requestMerchantInfo(options)
  }

  /** Nothing while nobody knows, as after a call that may have moved coins. */
  get balances(): readonly OTCCoinBalance[] | undefined {
    return this.assets.value
  }

  async getUserAssets(): Promise<readonly OTCCoinBalance[] | undefined> {
    await this.assets.load()
    return this.balances
  }

  readonly balanceOf = (coin: string): string =>
    this.balances?.find(({ currencyType }) => currencyType === coin)?.available ?? '0'
}
export const otcSession = ofSession(() => observed(new OtcSession()))
