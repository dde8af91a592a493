import { CommonToast } from 'qv_common/widgets/CommonToast'
import { tradeLocalized } from 'qv_trade_base/common/tradeLocalized'
import { isTooLate, sayNotSent, showUnknownOutcome, type Tap } from 'qv_trade_base/utils/OrderTaps'
import { type PlacedOrder, requestCreateLimitOrder, requestCreatePlanOrder } from '../../calls/orders'
import { renewAccount } from './changes'
import { changeBorrowType, loansOfOrder, showAutoBorrowHint } from './leverOrder'
import { checkPageValue, needsTradePassword } from './limits'
import type { QVTransactionPageState } from './QVTransactionPageState'
import { QVTransactionPasswordDialog } from './QVTransactionPasswordDialog'
import { changeUserData } from './reload'

/** The first tap checks the order, the second places it. */
export const createOrderOnTap = (page: QVTransactionPageState): Promise<void> =>
  page.taps.run(
    () => readForm(page),
    (form, tap) => attempt(page, form, tap),
  )

type Form = ReturnType<typeof readForm>

async function attempt(page: QVTransactionPageState, form: Form, tap: Tap): Promise<void> {
  const { market, order, account, entrustType } = form
  const isConfirmed = order.isCreateOrderOnConfirm
  if (!(await checkPageValue(market, entrustType))) return
  if (!isConfirmed) {
    if (tap.isShown()) order.isCreateOrderOnConfirm = true
    return
  }
  const tradePassword = await askUser(form, tap)
  if (tradePassword === undefined) return
  if (!tap.isTheirs()) return sayNotSent(tap)

  // It goes out as it was confirmed, wherever the user is by then.
  const reply = await page.taps.hold(async () => {
    const since = Date.now()
    // On margin the exchange has to know what may be borrowed before it gets the order.
    if (account.category !== 'spot' && !(await changeBorrowType())) return
    return isTooLate(since) ? sayNotSent(tap) : send(form, tradePassword)
  })
  // Whoever has signed in meanwhile has ordered nothing.
  if (!reply || !tap.mayHear()) return
  order.isCreateOrderOnConfirm = false
  // Not the amount of the next order, which may stand there by now.
  if (reply.code === '1000' && order.amountInputController.text.trim() === form.amount) order.clearAmount()
  showReply(reply)
  // Without an answer the order may stand. What was known of the account no longer counts, and is asked for anew.
  if (reply.mayBeDone) renewAccount(page)
  else void changeUserData(page)
}

/**
 * Asks about a loan and for the fund password, as far as the order needs that. It ends with the password, or with nothing
 * when the user turns away. A question is about the order that is shown: it comes over nothing else.
 */
async function askUser({ market, account, entrustType }: Form, tap: Tap): Promise<string | undefined> {
  const needsPassword = needsTradePassword()
  if (account.category === 'spot' && !needsPassword) return ''
  if (!tap.isShown()) return sayNotSent(tap)
  if (!(await showAutoBorrowHint(market, entrustType))) return
  if (!tap.isShown()) return sayNotSent(tap)
  const tradePassword = needsPassword ? await QVTransactionPasswordDialog.show() : ''
  return tradePassword === undefined || tap.isShown() ? tradePassword : sayNotSent(tap)
}

/** The order as the screen shows it. */
function readForm({ market, entrustType }: QVTransactionPageState) {
  const { order, account } = market
  return {
    market,
    order,
    account,
    entrustType,
    price: order.priceInputController.text.trim(),
    amount: order.amountInputController.text.trim(),
    triggerPrice: order.triggerInputController.text.trim(),
  }
}

function send(form: Form, tradePassword: string): Promise<PlacedOrder> {
  const { market, order, account, entrustType, ...numbers } = form
  const written = {
    currency: market.currency,
    exchange: market.exchange,
    ...numbers,
    tradePassword,
    category: account.category,
    tradeType: order.isBuy ? 'buy' : 'sell',
    ...(account.category !== 'spot' && loansOfOrder()),
  } as const
  return entrustType === 'limit' ? requestCreateLimitOrder(written) : requestCreatePlanOrder(written)
}

function showReply({ mayBeDone, message, loadId }: PlacedOrder): void {
  if (mayBeDone) void showUnknownOutcome()
  else if (!loadId) CommonToast.show(message || tradeLocalized('委托已提交'))
}
