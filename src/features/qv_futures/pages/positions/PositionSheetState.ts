import { lightHaptic } from 'platform/device'
import { PageState } from 'platform/PageState'
import { noOtherUser, sameUser } from 'qv_common/model/currentUser'
import type { ContractAnswer } from 'qv_common/network/FuturesGeneral'
import { withLoading } from 'qv_common/network/withLoading'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import { showUnknownOutcome } from 'qv_trade_base/utils/OrderTaps'
import { closable, expectedProfit } from '../../model/positionSums'
import { futuresEventBus, PushRefreshRecordEvent } from '../../stores/events'
import { markPriceOf } from '../trade/positionFigures'
import type { QVFuturesMarket } from '../trade/QVFuturesMarket'

/** What a sheet is about. It keeps to the market that the page shows when it opens. */
export interface PositionSheetProps {
  market: QVFuturesMarket
  position: FuturesPositions
  close: () => void
}

/** What the sheets about a position share: how it stands by now, its market's digits, and one request at a time. */
export abstract class PositionSheetState extends PageState {
  readonly market: QVFuturesMarket
  readonly close: () => void
  private readonly opened: FuturesPositions
  /** Whether the user is still there who opened the sheet. */
  protected readonly isTheirs = sameUser()
  private readonly mayHear = noOtherUser()
  /** Open as long as the user reads it. */
  private notice?: Promise<unknown> = undefined
  isSubmitting = false

  constructor({ market, position, close }: PositionSheetProps) {
    super()
    this.market = market
    this.opened = position
    this.close = close
  }

  get family() {
    return this.market.family
  }
  /** The digits of the position's market; nothing until they are known. */
  get priceDecimal(): number | undefined {
    return this.family.digits(this.market, this.opened.marketName)?.priceDecimal
  }
  get amountDecimal(): number | undefined {
    return this.family.digits(this.market, this.opened.marketName)?.amountDecimal
  }
  private get current(): FuturesPositions | undefined {
    const { id } = this.opened
    const isShort = FuturesPositions.isShort(this.opened)
    return this.market.account.positions.rows?.find((one) => one.id === id && FuturesPositions.isShort(one) === isShort)
  }
  /** The page keeps it current under the open sheet. */
  get position(): FuturesPositions {
    return this.current ?? this.opened
  }
  /** It has been closed meanwhile, or turned round: what is written here is not meant for what is there now. */
  get isGone(): boolean {
    return !this.isTheirs() || (!this.current && this.isKnown)
  }
  /** Not after an unknown outcome, until the positions have come anew. */
  get isKnown(): boolean {
    return !!this.market.account.positions.known
  }
  /** A figure of the position as the sheet shows it. */
  ifKnown(figure: string): string {
    return this.isKnown ? figure : '--'
  }
  get closable(): string {
    return this.isGone ? '0' : closable(this.position)
  }
  get tagPrice(): string {
    return markPriceOf(this.market, this.position)
  }
  get exchange(): string {
    return FuturesPositions.exchangeName(this.opened)
  }
  get currency(): string {
    return FuturesPositions.currencyName(this.opened)
  }

  /** What closing so much would bring; by default all that can be closed. */
  profitAt(price: string, amount = this.closable): string {
    const { isGone, position, priceDecimal } = this
    return isGone || priceDecimal === undefined ? '--' : expectedProfit(position, price, amount, priceDecimal)
  }

  abstract onConfirm(): Promise<void>

  /** Runs what a tap asks for, unless an earlier tap still waits. The sheet closes when all of it was accepted. */
  protected async submit(run: () => Promise<boolean>): Promise<void> {
    lightHaptic()
    if (this.isSubmitting || this.isGone) return
    this.isSubmitting = true
    const isDone = await withLoading(true, run).catch((error) => {
      this.isSubmitting = false
      throw error
    })
    if (isDone) this.close()
    else this.isSubmitting = false
  }

  /**
   * Whether the exchange has accepted it. Without an answer nobody knows: the user looks, and decides. What it says of a
   * success can be left out, where it would take the place of a refusal.
   */
  protected async accepted(answer: ContractAnswer, saysDone = true): Promise<boolean> {
    const reply = await answer
    const isDone = reply?.code === this.family.successCode
    if (!this.mayHear()) return isDone
    if (reply?.message && (saysDone || !isDone)) CommonToast.show(reply.message)
    if (!reply) this.market.account.forget()
    if (isDone || !reply) futuresEventBus.fire(new PushRefreshRecordEvent())
    // Two orders may be without an answer.
    if (!reply)
      this.notice ??= this.showUnknownOutcome().finally(() => {
        this.notice = undefined
      })
    return isDone
  }

  protected showUnknownOutcome(): Promise<unknown> {
    return showUnknownOutcome()
  }
}
