import { observed } from 'platform/PageState'
import { withLoading } from 'qv_common/network/withLoading'
import { Attempt } from 'qv_common/utils/Attempt'
import { isSame } from 'qv_common/utils/isSame'
import { Newest } from 'qv_common/utils/Newest'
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
  /** The limit that the amount follows. */
  #followed?: string
  readonly #newest = new Newest()
  #running?: Promise<boolean>

  constructor(
    readonly account: LoanAccount,
    readonly isRepaying: boolean,
    readonly amount = new TextController(),
  ) {
    this.coin = account.coins[0] ?? ''
    observed(this)
  }

  readonly renew = (): Promise<boolean> => {
    this.#running = this.#newest.load(
      () => this.account.load(this.isRepaying),
      (figures) => {
        const { isAll } = this
        this.figures = figures
        // Who takes or pays back everything means what that is now: prices move, and interest grows by the hour.
        // While an attempt runs, what was sent stays; after a refusal it follows the limit again.
        if (isAll && isNum(this.max) && !this.attempt.isRunning) this.amount.text = this.max
        this.#followed = isAll ? this.amount.text : undefined
      },
    )
    return this.#running
  }

  /** Ends with the last request, whoever has sent it. */
  async settled(): Promise<void> {
    await this.#running
  }

  /** The amount is the limit. */
  private get isAll(): boolean {
    const { text } = this.amount
    return !isZero(text) && (text === this.max || text === this.#followed)
  }

  /** Money may have moved: until the figures are loaded anew nobody knows them. */
  forget(): void {
    if (this.isAll) this.#followed = this.amount.text
    this.figures = undefined
    this.#newest.change()
  }

  figuresOf(name: string): LoanFigures | undefined {
    return this.figures?.find(({ coin }) => isSame(coin, name))
  }
  get chosen(): LoanFigures | undefined {
    return this.figuresOf(this.coin)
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

  /** The limit may be another one by now, so it is asked for before it is filled in. */
  readonly takeAll = async (): Promise<void> => {
    const { coin, amount } = this
    const { text } = amount
    await withLoading(true, this.renew)
    // What the user has typed meanwhile stays.
    if (this.coin === coin && amount.text === text && isNum(this.max)) amount.text = this.max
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
      const { text } = this.amount
      const amount = text.trim()
      const outcome = await (this.isRepaying ? account.repay(coin, amount) : account.borrow(coin, amount))
      if (outcome === 'done' && this.amount.text === text) this.amount.text = ''
      return outcome
    })
}
