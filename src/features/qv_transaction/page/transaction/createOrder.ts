import { lightHaptic } from 'platform/device'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { QVLoading } from 'qv_common/widgets/QVLoading'
import { localized } from '../../common/localized'
import { type PlacedOrder, requestCreateLimitOrder, requestCreatePlanOrder } from '../../common/RemoteServiceOrder'
import { QVTransactionPasswordDialog } from '../../widgets/QVTransactionPasswordDialog'
import { checkPageValue, useTradePassword } from './QVTransactionPageDetector'
import { changeBorrowType, loansOfOrder, showAutoBorrowHint } from './QVTransactionPageLeverOrder'
import { navigateToLoginPage } from './QVTransactionPageNavigator'
import { reloadUserData } from './QVTransactionPageReload'
import type { QVTransactionPageState } from './QVTransactionPageState'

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
  } finally {
    page.isPlacing = false
  }
}

async function attempt(page: QVTransactionPageState): Promise<void> {
  const { market, entrustType } = page
  const { order, account } = market
  // While the user is asked, a link may bring in another market, and another window another user.
  const isShown = () =>
    page.market === market && market.order === order && market.account === account && page.entrustType === entrustType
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
  QVLoading.show(commonLocalized('loading'))
  // On margin the exchange has to know what may be borrowed before it gets the order.
  const isReady = market.account.category === 'spot' || ((await changeBorrowType()) && isShown())
  const reply = isReady ? await send(page, tradePassword) : undefined
  QVLoading.dismiss()
  if (!reply) return
  order.isCreateOrderOnConfirm = false
  if (reply.code === '1000') order.clearAmount()
  showReply(reply)
  void reloadUserData(page)
}

function send({ market, entrustType }: QVTransactionPageState, tradePassword: string): Promise<PlacedOrder> {
  const { currency, exchange, account, order } = market
  const written = {
    ...{ currency, exchange, tradePassword },
    category: account.category,
    tradeType: order.isBuy ? 'buy' : 'sell',
    price: order.priceInputController.text.trim(),
    amount: order.amountInputController.text.trim(),
    ...(account.category !== 'spot' && loansOfOrder()),
  } as const
  return entrustType === 'limit'
    ? requestCreateLimitOrder(written)
    : requestCreatePlanOrder({ ...written, triggerPrice: order.triggerInputController.text.trim() })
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
