import { observed } from 'platform/PageState'
import { otherWindows } from 'platform/windows'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { isEnableExpress, isEnableRepay, type QVUserInfo } from 'qv_common/model/QVUserInfo'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { Localized } from 'qv_localizable/Localized'
import { tradeLocalized } from '../common/tradeLocalized'

/** The colour of what rises. Views use `text-up` and `text-down`, which follow it. */
export type ColorTrendType = 'redUpGreenDown' | 'greenUpRedDown'
/** The money in which prices stand beside the coin's price. */
export type LegalType = 'cny' | 'usd'

const borrowLabels = { none: '普通', autoBorrow: '自动借币', autoRepay: '自动还款', borrowRepay: '自动借还' } as const
/** What margin orders borrow and repay by themselves. */
export type BorrowType = keyof typeof borrowLabels
export const borrowTypeText = (type: BorrowType): string => tradeLocalized(borrowLabels[type])

/** The members of a user's record that hold the choice. */
export const borrowFlags = (type: BorrowType): Pick<QVUserInfo, 'enableExpress' | 'enableRepay'> => ({
  enableExpress: String(type === 'autoBorrow' || type === 'borrowRepay'),
  enableRepay: String(type === 'autoRepay' || type === 'borrowRepay'),
})

const borrowTypeOf = (user?: QVUserInfo): BorrowType => {
  if (isEnableExpress(user)) return isEnableRepay(user) ? 'borrowRepay' : 'autoBorrow'
  return isEnableRepay(user) ? 'autoRepay' : 'none'
}

const saved = 'QVColorTrendTypeKey'
let instance: QVTransactionConfig | undefined

/** How the user wants to see prices and to trade on margin. */
export class QVTransactionConfig {
  static get shareInstance(): QVTransactionConfig {
    instance ??= observed(new QVTransactionConfig())
    return instance
  }

  colorTrendType: ColorTrendType = 'redUpGreenDown'
  readonly legalType: LegalType = defaultQVCacheManager.getForeverData('QVLegalTypeKey') === 1 ? 'cny' : 'usd'

  /** Takes over the stored colours, and follows those chosen in another window. */
  init(): void {
    const code = defaultQVCacheManager.getForeverData(saved)
    if (code === 2 || (Number.isInteger(code) && code !== 1 && Localized.language !== 'zh'))
      this.#show('greenUpRedDown')
    otherWindows.listen(saved, (type: ColorTrendType) => this.#show(type))
  }

  saveColorTrendType(type: ColorTrendType): void {
    this.#show(type)
    defaultQVCacheManager.saveForeverData(saved, type === 'redUpGreenDown' ? 1 : 2)
    otherWindows.tell(saved, type)
  }

  #show(type: ColorTrendType): void {
    this.colorTrendType = type
    if (globalThis.document) document.documentElement.dataset.trend = type === 'greenUpRedDown' ? 'green-up' : 'red-up'
  }

  /** What a user has chosen for their next margin order; the exchange hears of it with that order. */
  private chosen: { userId?: string; type: BorrowType } | undefined = undefined

  /** Without a type it is again what the exchange holds. */
  changeAutoBorrowState(type: BorrowType | undefined): void {
    this.chosen = type && { userId: QVUserInfoManager.sharedInstance.userId, type }
  }

  /** The signed-in user's own choice, so nobody borrows because of who was signed in before. */
  get borrowType(): BorrowType {
    const { userInfo } = QVUserInfoManager.sharedInstance
    return this.chosen && this.chosen.userId === userInfo?.userId ? this.chosen.type : borrowTypeOf(userInfo)
  }
}
