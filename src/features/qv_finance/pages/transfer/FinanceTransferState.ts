import { isOnline } from 'platform/network'
import { elapsed } from 'platform/now'
import { PageState } from 'platform/PageState'
import { untilDone, wait } from 'platform/timer'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import type { Outcome } from 'qv_common/network/moveMoney'
import { Attempt } from 'qv_common/utils/Attempt'
import { follow } from 'qv_common/utils/follow'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { assets } from '../../stores/AssetsConvert'
import { type TransferAccountType, transferAccounts } from './accounts'
import { TransferForm } from './TransferForm'

export interface TransferParams {
  type: TransferAccountType
  currencyType: string
  /** The pair of an isolated margin account. */
  cShowName?: string
  fShowName?: string
  /** Begins with the way to the spot account. */
  toSpot?: boolean
}

export class FinanceTransferState extends PageState {
  toSpot: boolean
  form: TransferForm
  readonly attempt = new Attempt()
  private turned = 0

  constructor(
    readonly params: TransferParams,
    readonly close: () => void,
  ) {
    super()
    this.toSpot = !!params.toSpot
    this.form = this.formOf(params.type)
  }

  private formOf(type: TransferAccountType): TransferForm {
    const { currencyType, cShowName = 'BTC', fShowName = 'USDT' } = this.params
    const isPair = type === 'isolatedLeverAccount'
    return new TransferForm(transferAccounts[type](cShowName, fShowName), isPair ? cShowName : currencyType)
  }

  override initState(): void {
    follow(this, () => this.form.balances)
    // The list that tells them may come later than the page.
    this.whileVisible(
      () => [this.form, this.form.coin],
      () => untilDone(1000, this.form.loadDecimals),
    )
  }

  /** What was typed stays if it is about the same coin. */
  changeAccount(type: TransferAccountType): void {
    const { account, coin, amount } = this.form
    if (type === account.type) return
    this.form = this.formOf(type)
    if (this.form.coin === coin) this.form.amount.text = amount.text
  }

  /** A second tap at once would only turn it back. */
  turn(): void {
    if (elapsed(this.turned) < 300) return
    this.turned = Date.now()
    this.toSpot = !this.toSpot
    if (this.form.account.pair) this.form.amount.text = ''
  }

  /** The exchange decides about anything but nothing, once the amount has the digits that it takes, if these can be known. */
  get canConfirm(): boolean {
    const { account, amount, decimals, lacksDecimals } = this.form
    const isTyped = !['', '0'].includes(amount.text.trim())
    return !!account.send && (decimals !== undefined || lacksDecimals) && isTyped && !this.attempt.isRunning
  }

  /** Moves the amount that the screen shows. A second tap while that runs does nothing. */
  readonly confirm = (): Promise<Outcome | undefined> =>
    this.attempt.run(async () => {
      const { form, toSpot } = this
      const { account, amount, coin } = form
      const { text } = amount
      const isHere = stillHere()
      // Offline nothing is sent, so there is no answer that could end this.
      const isSent = isOnline()
      const outcome = await account.send?.(toSpot, coin, text)
      assets().change({ inDq: coin.toUpperCase() === 'DQ' })
      // The digits may have come meanwhile.
      const isUntouched = amount.text === StringUtil.cutTo(text, form.decimals)
      if (outcome === 'done' && isUntouched) amount.text = ''
      if (account.isQuick && isSent && outcome !== 'unknown' && isUntouched) void this.leave(isHere)
      await form.settled()
      return outcome
    })

  /** Closes the page when the answer could be read, unless the user has begun something new or gone on. */
  private async leave(isHere: () => boolean): Promise<void> {
    const inHand = () => [this.form, this.form.coin, this.form.amount.text, this.toSpot]
    const before = inHand()
    await wait(700)
    if (this.mounted && isHere() && inHand().every((one, index) => one === before[index])) this.close()
  }
}
