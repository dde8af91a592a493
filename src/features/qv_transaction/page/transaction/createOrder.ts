import { compareShallow } from 'mobx'
import { lightHaptic } from 'platform/device'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { withLoading } from 'qv_common/network/withLoading'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { localized } from '../../common/localized'
import { type PlacedOrder, requestCreateLimitOrder, requestCreatePlanOrder } from '../../common/RemoteServiceOrder'
import { QVTransactionPasswordDialog } from '../../widgets/QVTransactionPasswordDialog'
import { checkPageValue, useTradePassword } from './QVTransactionPageDetector'
import { changeBorrowType, loansOfOrder, showAutoBorrowHint } from './QVTransactionPageLeverOrder'
import { navigateToLoginPage } from './QVTransactionPageNavigator'
import { reloadUserData } from './QVTransactionPageReload'
import type { QVTransactionPageState } from './QVTransactionPageState'
import { renewAccount } from './QVTransactionPageStatusChange'

/** A double tap counts as one: nobody has read in that time what the second tap confirms. */
const readingTime = 300

/** The first tap checks the order, the second places it. */
export async function createOrderOnTap(page: QVTransactionPageState): Promise<void> {
  lightHaptic()
  if (!QVUserInfoManager.sharedInstance.isLogin) {
    await navigateToLoginPage()
    return
  }
  if (page.isPlacing) return
  page.isPlacing = true
  try {
    await attempt(page)
    await new Promise((read) => setTimeout(read, readingTime))
  } finally {
    page.isPlacing = false
  }
}

async function attempt(page: QVTransactionPageState): Promise<void> {
  const form = readForm(page)
  const { market, order, account, entrustType } = form
  // While the user or the exchange is asked, a link may bring in another market, another window another user, and the
  // user another price. Nothing but what was checked and still stands there is ever sent.
  const isShown = () => compareShallow(form, readForm(page))
  if (!(await checkPageValue(market, entrustType)) || !isShown()) return
  if (!order.isCreateOrderOnConfirm) {
    order.isCreateOrderOnConfirm = true
    return
  }
  if (!(await showAutoBorrowHint(market, entrustType)) || !isShown()) return
  const tradePassword = useTradePassword() ? await QVTransactionPasswordDialog.show() : ''
  if (tradePassword === undefined || !isShown()) return

  if (globalThis.navigator?.onLine === false) {
    CommonToast.show(commonLocalized('network_connect_fail'))
    return
  }
  const reply = await withLoading(true, async () => {
    // On margin the exchange has to know what may be borrowed before it gets the order.
    const isReady = account.category === 'spot' || ((await changeBorrowType()) && isShown())
    return isReady ? send(form, tradePassword) : undefined
  })
  if (!reply) return
  order.isCreateOrderOnConfirm = false
  if (reply.code === '1000') order.clearAmount()
  showReply(reply)
  // Without an answer the order may stand. What was known of the account no longer counts, and is asked for anew.
  if (reply.code === '900001') renewAccount(page)
  else void reloadUserData(page)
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

function send(form: ReturnType<typeof readForm>, tradePassword: string): Promise<PlacedOrder> {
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

function showReply({ code, message, loadId }: PlacedOrder): void {
  // No answer is no refusal: the order may stand. Only the user can decide to send it again.
  if (code === '900001')
    void QVCommonHintDialog.show({
      title: localized('委托结果未知'),
      content: localized('未收到交易所的答复，委托可能已经提交。请先查看当前委托，再决定是否重新下单。'),
    })
  else if (!loadId) CommonToast.show(message)
}
