import { addDays } from 'date-fns'
import { now } from 'platform/now'
import { PageState } from 'platform/PageState'
import { every } from 'platform/timer'
import { moveMoney } from 'qv_common/network/moveMoney'
import { Attempt } from 'qv_common/utils/Attempt'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { TextController } from 'qv_common/widgets/TextController'
import { getSpotCurrencyInfo } from '../../common/SpotInfo'
import type { ProductAsset } from '../../model/product'
import { openManagementPurchaseStatus } from '../openPages'
import { followProduct } from './followProduct'

/** Into the savings, or out of them. */
export type managementType = 'deposit' | 'withdraw'

export interface PurchaseProps {
  type: managementType
  product: ProductAsset
}

export class FinanceManagementPurchaseState extends PageState {
  readonly amount = new TextController()
  readonly attempt = new Attempt()
  readonly type: managementType
  product: ProductAsset
  /** What the spot account has of the coin. */
  spot = '--'
  hasAgreed = false
  private loadProduct?: () => Promise<void> = undefined

  constructor({ type, product }: PurchaseProps) {
    super()
    this.type = type
    this.product = product
  }

  override initState(): void {
    this.loadProduct = followProduct(this)
    this.whileVisible(
      () => [],
      () => every(30_000, this.loadSpot),
    )
  }

  private readonly loadSpot = async (): Promise<void> => {
    const { showName } = this.product
    this.spot = (await getSpotCurrencyInfo([showName]))[showName]?.available ?? this.spot
  }

  get available(): string {
    return this.type === 'deposit' ? this.spot : this.product.amount
  }

  /** The next day, from which on the coins earn interest. */
  get interestStart(): string {
    const day = addDays(now(60_000), 1)
    return `${QVDateUtils.monthString(day.getMonth() + 1)}-${QVDateUtils.dayString(day.getDate())} 00:00`
  }

  get canSubmit(): boolean {
    const amount = this.amount.text.trim()
    if (!this.hasAgreed || this.attempt.isRunning || !StringUtil.isNum(amount) || StringUtil.isZero(amount))
      return false
    // A limit that is not known limits nothing.
    return !StringUtil.isNum(this.available) || !StringUtil.greaterThanDecStr(amount, this.available)
  }

  readonly submit = () =>
    this.attempt.run(async () => {
      const { type, product } = this
      const amount = this.amount.text.trim()
      const params = { amount, fundsType: String(product.fundsType) }
      const method = type === 'deposit' ? 'doDeposit' : 'doWithdraw'
      const outcome = await moveMoney('lever', method, params, { saysDone: false })
      if (outcome === 'done') {
        this.amount.text = ''
        void openManagementPurchaseStatus({ type, coinName: product.showName, amount })
      }
      await Promise.all([this.loadProduct?.(), this.loadSpot()])
      return outcome
    })
}
