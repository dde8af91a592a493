import { showQVEActionDialogUntilAnimateFinish, stillHere } from 'qv_common/navigator/QVNavigator'
import { signedIn } from 'qv_common/utils/signedIn'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { localized } from '../assets/localized'
import { placeOrder } from '../calls/orders'
import type { QVOtcHomeTransPairs } from '../model/OtcMarkets'
import { isSale, type QVOtcAdItem } from '../model/QVOtcAdItem'
import type { QVOtcOrderDetail } from '../model/QVOtcOrderDetail'
import { openOrderDetailPage, openOrderHomePage } from '../openPages'
import type { OrderFormProps } from '../widgets/OrderForm'
import { askProofs } from './askProofs'
import { checkOTCTradeConditionPass } from './QVECheckingUtils'

type Begun = Omit<OrderFormProps, 'ad' | 'pair'>

/** From an offer to an order: the form, for a sale the proofs, and the order itself; nothing when none was placed. */
async function makeOrderProcess(
  ad: QVOtcAdItem,
  pair: QVOtcHomeTransPairs,
  begun: Begun = {},
): Promise<QVOtcOrderDetail | undefined> {
  const order = await showQVEActionDialogUntilAnimateFinish<Record<string, string>>(
    'QVOTCConfirmDialog',
    async (close) => {
      const { QVOTCConfirmDialog } = await import('../widgets/QVOTCConfirmDialog')
      return <QVOTCConfirmDialog ad={ad} pair={pair} {...begun} onDone={close} />
    },
  )
  const proofs = order && (isSale(ad) ? await askProofs('safe', 'dynamicOrGoogle') : {})
  if (!proofs) return
  const look = { title: localized('order.see_order'), open: () => openOrderHomePage() }
  return placeOrder({ ...order, ...proofs }, look)
}

/** The whole way: who is signed out signs in, the checks, the order, and then its own page. */
export const tradeOn = signedIn(async (ad: QVOtcAdItem, pair: QVOtcHomeTransPairs, begun?: Begun): Promise<void> => {
  const isHere = stillHere()
  if (!(await checkOTCTradeConditionPass(ad))) return
  const order = await makeOrderProcess(ad, pair, begun)
  if (order && isHere()) void openOrderDetailPage({ orderId: order.id })
  else if (order) CommonToast.show(localized('order.placed'))
})
