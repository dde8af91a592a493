import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import { showUnknownOutcome } from 'qv_trade_base/utils/OrderTaps'
import type { FuturesSide } from '../../common/constant'
import { localized } from '../../common/localized'
import { maxClosePosition } from './QVFuturesPageDetector'
import type { OrderButton, QVFuturesPageState } from './QVFuturesPageState'

export function getSide({ isOneWay, onlyReduce }: QVFuturesPageState, { isLong, isOpen }: OrderButton): FuturesSide {
  if (isOneWay) return onlyReduce ? 'oneway_close' : isLong ? 'oneway_long' : 'oneway_short'
  if (isOpen) return isLong ? 'open_long' : 'open_short'
  return isLong ? 'close_short' : 'close_long'
}

/** Between two orders: who taps on means the first one. */
const pause = 3000

/** The first tap checks the order, the second places it. */
export const doOrderButtonOnTap = (page: QVFuturesPageState, button: OrderButton): Promise<void> =>
  page.taps.run(
    () => readForm(page, button),
    async (form) => {
      const { order, side } = form
      const amount = quantity(page, button)
      const problem = checkPageValue(form) ?? checkAmount(page, form, amount, button)
      if (problem) {
        CommonToast.show(problem)
        return
      }
      if (order.armed !== side) {
        order.armed = side
        return
      }
      if (Date.now() - page.lastClickTime <= pause) return
      page.lastClickTime = Date.now()
      const { price, triggerPrice } = form
      const reply = await page.family.place(page, { button, amount, price, triggerPrice })
      if (!reply) void showUnknownOutcome()
      else CommonToast.show(reply.message)
      order.clear()
      void page.family.reload(form.market)
    },
  )

type Form = ReturnType<typeof readForm>

/** The order as the screen shows it. */
function readForm(page: QVFuturesPageState, button: OrderButton) {
  const { market, entrustType, marketPriceType } = page
  const { order, account } = market
  return {
    ...{ market, order, account, entrustType, marketPriceType, side: getSide(page, button) },
    price: entrustType === 'market' ? '' : order.priceInputController.text.trim(),
    typed: order.amountInputController.text.trim(),
    triggerPrice: order.triggerInputController.text.trim(),
  }
}

/**
 * A value is worth so much of the base coin at the last price; without one it is worth nothing yet. The form lets be
 * written what the larger side can trade; the other button trades what its own side can.
 */
function quantity(page: QVFuturesPageState, button: OrderButton): string {
  const { order, currentPrice, amountDecimal } = page.market
  const typed = order.amountInputController.text.trim()
  if (!order.isAmountUseCurrency && !StringUtil.greaterThanDecStr(currentPrice, '0')) return '0'
  const amount = order.isAmountUseCurrency ? typed : StringUtil.divideDecStr(typed, currentPrice)
  const most = page.family.tradable(page, button)
  return StringUtil.withDecimal(most && StringUtil.greaterThanDecStr(amount, most) ? most : amount, amountDecimal)
}

function checkPageValue({ entrustType, price, typed, triggerPrice }: Form): string | undefined {
  const isAbove0 = (text: string) => StringUtil.greaterThanDecStr(text, '0')
  if (entrustType === 'plan' && !triggerPrice) return localized('请输入触发价格')
  if (entrustType === 'plan' && !isAbove0(triggerPrice)) return localized('触发价格必须大于0')
  if (entrustType !== 'market' && !price) return localized('请输入交易价格')
  if (entrustType !== 'market' && !isAbove0(price)) return localized('交易价格必须大于0')
  if (!typed) return localized('请输入交易数量')
}

function checkAmount(page: QVFuturesPageState, { side }: Form, amount: string, { isLong }: OrderButton) {
  if (!StringUtil.greaterThanDecStr(amount, '0')) return localized('交易数量必须大于0')
  const { positionsList = [] } = page.market.account
  if (side !== 'oneway_close') return
  if (!positionsList.some((one) => FuturesPositions.isShort(one) === isLong))
    return localized('不存在反向仓位，请取消只减仓在尝试下单。')
  if (StringUtil.isZero(maxClosePosition(page.market, isLong) ?? ''))
    return localized('可用持仓数量不足，请取消只减仓在尝试下单。')
}
