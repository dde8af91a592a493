import { reaction } from 'mobx'
import { PageState } from 'platform/PageState'
import { every } from 'platform/timer'
import { moneyMoves } from 'qv_common/network/moneyMoves'
import { TabController } from 'qv_common/widgets/TabController'
import { BorrowRepayForm } from './BorrowRepayForm'
import type { LoanAccount } from './loans'

export type BorrowRepay = 'borrow' | 'repay'

interface Props {
  account: LoanAccount
  /** What it opens on. */
  type: BorrowRepay
}

export class FinanceBorrowRepayState extends PageState {
  readonly tabs: TabController
  borrowing: BorrowRepayForm
  repaying: BorrowRepayForm
  #renewed: Promise<unknown> = Promise.resolve()

  constructor({ account, type }: Props) {
    super()
    this.tabs = new TabController(Number(type === 'repay'))
    this.borrowing = new BorrowRepayForm(account, false)
    this.repaying = new BorrowRepayForm(account, true)
  }

  override initState(): void {
    for (const form of ['borrowing', 'repaying'] as const)
      this.whileVisible(
        () => [this[form]],
        ({ load }) => every(10_000, load),
      )
    // What one tab has done changes the figures of both, and so does what was sent from a page that is closed by now.
    this.own(
      reaction(
        () => moneyMoves.count,
        () => {
          this.#renewed = Promise.all([this.borrowing.renew(), this.repaying.renew()])
        },
      ),
    )
  }

  /** Each tab has an account of its own. A typed amount stays when only the coin is another. */
  change({ isRepaying, amount }: BorrowRepayForm, account: LoanAccount): void {
    const form = new BorrowRepayForm(account, isRepaying, account.isPair ? undefined : amount)
    if (isRepaying) this.repaying = form
    else this.borrowing = form
  }

  /** Ends when the figures have been asked for that it may have changed. */
  async confirm(form: BorrowRepayForm): Promise<void> {
    await form.confirm()
    await this.#renewed
  }
}
