import { PageState } from 'platform/PageState'
import type { Outcome } from 'qv_common/network/moveMoney'
import { type TransferAccountType, transferAccounts } from './accounts'
import { TransferForm } from './TransferForm'

export interface TransferParams {
  type: TransferAccountType
  currencyType: string
  /** The pair of an isolated margin account. */
  cShowName?: string
  fShowName?: string
}

export class FinanceTransferState extends PageState {
  toSpot = false
  form: TransferForm

  constructor(
    readonly params: TransferParams,
    readonly close: () => void,
  ) {
    super()
    this.form = this.formOf(params.type)
  }

  private formOf(type: TransferAccountType): TransferForm {
    const { currencyType, cShowName = 'BTC', fShowName = 'USDT' } = this.params
    const isPair = type === 'isolatedLeverAccount'
    return new TransferForm(transferAccounts[type](cShowName, fShowName), isPair ? cShowName : currencyType)
  }

  override initState(): void {
    this.whileVisible(
      () => [this.form],
      (form) => void form.load(),
    )
  }

  changeAccount(type: TransferAccountType): void {
    if (type !== this.form.account.type) this.form = this.formOf(type)
  }

  turn(): void {
    this.toSpot = !this.toSpot
  }

  get canConfirm(): boolean {
    return Number(this.form.amount.text) > 0 && !this.form.isSending
  }

  /** The answer can be read meanwhile. What the user has opened over this page stays. */
  private closeSoon(): void {
    const timer = setTimeout(() => this.visible && this.close(), 700)
    this.own(() => clearTimeout(timer))
  }

  /** Moves the amount that the screen shows. A second tap while that runs does nothing. */
  async confirm(): Promise<Outcome | undefined> {
    const { form, toSpot } = this
    if (!this.canConfirm) return
    form.isSending = true
    try {
      const outcome = await form.account.send(toSpot, form.coin, form.amount.text)
      if (outcome === 'done') form.amount.text = ''
      if (form.account.isQuick && outcome !== 'unknown') this.closeSoon()
      await form.load()
      return outcome
    } finally {
      form.isSending = false
    }
  }
}
