import { PageState } from 'platform/PageState'
import { every } from 'platform/timer'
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
    for (const form of ['borrowing', 'repaying'] as const)
      this.whileVisible(
        () => [this[form]],
        ({ load }) => every(10_000, load),
      )
  }

  /** Each tab has an account of its own. A typed amount stays when only the coin is another. */
  change({ isRepaying, amount }: BorrowRepayForm, account: LoanAccount): void {
    const form = new BorrowRepayForm(account, isRepaying, account.isPair ? undefined : amount)
    if (isRepaying) this.repaying = form
    else this.borrowing = form
  }

  /** What one tab has done changes the figures of both. */
  async confirm(form: BorrowRepayForm): Promise<void> {
    const outcome = await form.confirm()
    if (outcome) await Promise.all([this.borrowing.renew(), this.repaying.renew()])
  }
}
