import { elapsed, now } from 'platform/now'
import { PageState } from 'platform/PageState'
import { moveMoney } from 'qv_common/network/moveMoney'
import { Attempt } from 'qv_common/utils/Attempt'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { requestGetExchangePrice } from '../../calls/convert'
import { amountText } from './tokenText'

const lifetime = 10_000

export interface QuoteProps {
  from: string
  to: string
  amount: string
  price: number
  /** Digits of the rate behind the point. */
  decimals: number
  /** Hears the price last shown, and whether coins were converted. */
  close: (result?: { price: number; isDone: boolean }) => void
}

/** A price that holds for ten seconds. */
export class QuoteState extends PageState {
  price: number
  readonly attempt = new Attempt()
  private since = Date.now()

  constructor(private readonly props: QuoteProps) {
    super()
    this.price = props.price
  }

  /** Seconds until it ends; 0 when it has. */
  get left(): number {
    now(200)
    return Math.max(0, Math.ceil((lifetime - elapsed(this.since)) / 1000))
  }

  get received(): string {
    return amountText(StringUtil.multiplyDecStr(this.props.amount, String(this.price)))
  }

  /** Does what the button says: converts while the quote holds, and asks for another one later. */
  readonly act = () =>
    this.attempt.run(async () => {
      if (!this.left) await this.refresh()
      // What the button says may be a moment old.
      else if (elapsed(this.since) < lifetime) await this.convert()
    })

  /** Without an answer the old price stays, and stays expired. */
  private async refresh(): Promise<void> {
    const price = await requestGetExchangePrice(this.props.from, this.props.to, { showErrorToast: true })
    if (!price) return
    this.price = price
    this.since = Date.now()
  }

  private async convert(): Promise<void> {
    const { from, to, amount, close } = this.props
    const params = { fromCurrency: from, toCurrency: to, exchangeAmt: amountText(amount) }
    const outcome = await moveMoney('quickexchange', 'quickExchange', params)
    // After no answer the balances say what became of it.
    if (outcome !== 'refused' && this.mounted) close({ price: this.price, isDone: true })
  }
}
