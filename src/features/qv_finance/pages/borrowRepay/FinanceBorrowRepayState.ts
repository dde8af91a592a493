import { reaction } from 'mobx'
import { PageState } from 'platform/PageState'
import { moneyMoves } from 'qv_common/network/moneyMoves'
import { follow } from 'qv_common/utils/follow'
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

  constructor({ account, type }: Props) {
    super()
    this.tabs = new TabController(Number(type === 'repay'))
    this.borrowing = new BorrowRepayForm(account, false)
    this.repaying = new BorrowRepayForm(account, true)
  }

  override initState(): void {
    // What one tab has done changes the figures of both, and so does what was sent from a page that is closed by now.
    for (const form of ['borrowing', 'repaying'] as const) {
      this.own(
        reaction(
          () => moneyMoves.count,
          () => this[form].forget(),
        ),
      )
      follow(this, () => [this[form]], 10_000)
    }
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
    await Promise.all([this.borrowing.settled(), this.repaying.settled()])
  }
}
