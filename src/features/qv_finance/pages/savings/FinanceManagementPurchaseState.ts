import { addDays } from 'date-fns'
import { now } from 'platform/now'
import { PageState } from 'platform/PageState'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { moveMoney } from 'qv_common/network/moveMoney'
import { Attempt } from 'qv_common/utils/Attempt'
import { follow } from 'qv_common/utils/follow'
import { Balance, type Loaded } from 'qv_common/utils/Loaded'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { TextController } from 'qv_common/widgets/TextController'
import { Localized } from 'qv_localizable/Localized'
import { localized } from '../../assets/localized'
import { getSpotCurrencyInfo } from '../../calls/CoinBalance'
import type { ProductAsset } from '../../calls/product'
import { openManagementPurchaseStatus } from '../../openPages'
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
  readonly spot = new Balance(async () => {
    const { showName } = this.product
    return (await getSpotCurrencyInfo([showName]))[showName]?.available
  })
  hasAgreed = false
  private products?: Loaded<unknown> = undefined

  constructor({ type, product }: PurchaseProps) {
    super()
    this.type = type
    this.product = product
  }

  override initState(): void {
    this.products = followProduct(this)
    follow(this, () => [this.spot])
  }

  get available(): string {
    return this.type === 'deposit' ? (this.spot.value ?? '--') : this.product.amount
  }

  /** The next day, from which on the coins earn interest. */
  get interestStart(): string {
    const day = addDays(now(60_000), 1)
    return `${day.toLocaleDateString(Localized.language, { month: 'long', day: 'numeric' })} 00:00`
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
      const isHere = stillHere()
      const { text } = this.amount
      const amount = text.trim()
      const params = { amount, fundsType: String(product.fundsType) }
      const method = type === 'deposit' ? 'doDeposit' : 'doWithdraw'
      const outcome = await moveMoney('lever', method, params, { saysDone: false })
      if (outcome === 'done') {
        if (this.amount.text === text) this.amount.text = ''
        if (isHere()) void openManagementPurchaseStatus({ type, coinName: product.showName, amount })
        else CommonToast.show(localized(type === 'deposit' ? '存入成功' : '取出已确认'))
      }
      await Promise.all([this.products?.settled(), this.spot.settled()])
      return outcome
    })
}
