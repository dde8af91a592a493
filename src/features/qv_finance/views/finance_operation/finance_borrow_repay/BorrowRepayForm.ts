import { observed } from 'platform/PageState'
import { withLoading } from 'qv_common/network/withLoading'
import { Attempt } from 'qv_common/utils/Attempt'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { TextController } from 'qv_common/widgets/TextController'
import type { LoanAccount, LoanFigures } from './loans'

const { greaterThanDecStr, isNum, isZero, withDecimal } = StringUtil

/** A loan or a repayment in one account. Another account gets another form. */
export class BorrowRepayForm {
  coin: string
  /** Nothing until they have come. */
  figures?: readonly LoanFigures[] = undefined
  readonly attempt = new Attempt()

  constructor(
    readonly account: LoanAccount,
    readonly isRepaying: boolean,
    readonly amount = new TextController(),
  ) {
    this.coin = account.coins[0] ?? ''
    observed(this)
  }

  readonly load = async (): Promise<void> => {
    const before = this.max
    const figures = await this.account.load(this.isRepaying)
    if (!figures) return
    this.figures = figures
    // Who pays everything back pays the interest of an hour that has begun meanwhile, too.
    if (this.isRepaying && !isZero(before) && this.amount.text === before) this.amount.text = this.max
  }

  get chosen(): LoanFigures | undefined {
    return this.figures?.find(({ coin }) => coin === this.coin)
  }

  choose(coin: string): void {
    if (coin === this.coin) return
    this.coin = coin
    this.amount.text = ''
  }

  /** The most that can be borrowed, or paid back from what is there. "--" while it is not known. */
  get max(): string {
    const { canBorrow = '--', available = '--', debt = '--' } = this.chosen ?? {}
    if (!this.isRepaying) return canBorrow
    if (!isNum(available) || !isNum(debt)) return '--'
    return greaterThanDecStr(debt, available) ? withDecimal(available, 8, { filterZero: true }) : debt
  }

  /** A debt grows by the hour, so it is asked for before it is filled in. */
  readonly takeAll = async (): Promise<void> => {
    if (this.isRepaying) await withLoading(true, this.load)
    if (isNum(this.max)) this.amount.text = this.max
  }

  get canConfirm(): boolean {
    const amount = this.amount.text.trim()
    if (this.attempt.isRunning || !this.chosen || !isNum(amount)) return false
    // What is too much for a pair, the exchange says.
    if (this.account.isPair) return amount !== '0'
    if (isZero(amount) || this.chosen.borrowed === '--') return false
    // A limit that is not known limits nothing.
    return !isNum(this.max) || !greaterThanDecStr(amount, this.max)
  }

  /** Sends what the form shows. A second tap while that runs does nothing. */
  readonly confirm = () =>
    this.attempt.run(async () => {
      const { account, coin } = this
      const amount = this.amount.text.trim()
      const outcome = await (this.isRepaying ? account.repay(coin, amount) : account.borrow(coin, amount))
      if (outcome === 'done') this.amount.text = ''
      return outcome
    })
}
