import { commonLocalized } from 'qv_common/common/commonLocalized'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import { showUnknownOutcome } from 'qv_trade_base/utils/OrderTaps'
import type { FuturesSide } from '../../common/constant'
import { localized } from '../../common/localized'
import { explainContest } from './explainContest'
import { writeAmount } from './QVFuturesInput'
import { inUnit, maxClosePosition, quantity } from './QVFuturesPageDetector'
import type { OrderButton, QVFuturesPageState } from './QVFuturesPageState'

const { greaterThanDecStr, isZero } = StringUtil
const isAbove0 = (text: string) => greaterThanDecStr(text, '0')

export function getSide({ isOneWay, isReducing }: QVFuturesPageState, { isLong, isOpen }: OrderButton): FuturesSide {
  if (isOneWay) return isReducing ? 'oneway_close' : isLong ? 'oneway_long' : 'oneway_short'
  if (isOpen) return isLong ? 'open_long' : 'open_short'
  return isLong ? 'close_short' : 'close_long'
}

/** Between two orders: who taps on means the first one. */
const pause = 3000

/** The first tap checks the order, the second places it. */
export const doOrderButtonOnTap = (page: QVFuturesPageState, button: OrderButton): Promise<void> =>
  page.taps.run(
    () => readForm(page, button),
    async (form, isShown) => {
      const { order, market, account, side, price, triggerPrice } = form
      // How the user trades here decides what the order means.
      if (!account.isSet) await page.family.reload(market)
      if (!account.isSet) return CommonToast.show(commonLocalized('network_connect_fail'))
      if (!isShown()) return
      const isArmed = order.armed === side
      if (!isArmed) keepToSide(page, button)
      const amount = quantity(page, button)
      const problem = checkPageValue(form) ?? checkAmount(page, amount, button)
      if (problem) return CommonToast.show(problem)
      if (!isArmed) {
        order.armed = side
        return
      }
      if (Date.now() - page.lastClickTime <= pause) return
      page.lastClickTime = Date.now()
      const reply = await page.family.place(page, { button, amount, price, triggerPrice })
      order.clear()
      if (!reply) void showUnknownOutcome()
      else if (!explainContest(reply)) CommonToast.show(reply.message)
      void page.family.reload(market)
    },
  )

type Form = ReturnType<typeof readForm>

/** The order as the screen shows it. */
function readForm(page: QVFuturesPageState, button: OrderButton) {
  const { market, entrustType, marketPriceType, isAmountUseCurrency } = page
  const { order, account } = market
  return {
    market,
    order,
    account,
    entrustType,
    marketPriceType,
    isAmountUseCurrency,
    side: getSide(page, button),
    price: entrustType === 'market' ? '' : order.priceInputController.text.trim(),
    amount: order.amountInputController.text.trim(),
    triggerPrice: entrustType === 'plan' ? order.triggerInputController.text.trim() : '',
  }
}

/** The form lets be written what the larger side can trade; a button trades what its own side can. */
function keepToSide(page: QVFuturesPageState, button: OrderButton): void {
  const most = page.isReducing ? undefined : page.family.tradable(page, button)
  const written = most && inUnit(page, most)
  if (!written || !greaterThanDecStr(page.market.order.amountInputController.text, written)) return
  writeAmount(page, written)
  page.market.order.sliderValue = 100
}

function checkPageValue({ entrustType, price, amount, triggerPrice }: Form): string | undefined {
  if (entrustType === 'plan' && !triggerPrice) return localized('请输入触发价格')
  if (entrustType === 'plan' && !isAbove0(triggerPrice)) return localized('触发价格必须大于0')
  if (entrustType !== 'market' && !price) return localized('请输入交易价格')
  if (entrustType !== 'market' && !isAbove0(price)) return localized('交易价格必须大于0')
  if (!amount) return localized('请输入交易数量')
}

function checkAmount(page: QVFuturesPageState, amount: string, { isLong }: OrderButton): string | undefined {
  const { positionsList } = page.market.account
  // Where nothing can be closed nothing could be written either: the reason says more.
  if (page.isReducing && positionsList) {
    if (!positionsList.some((one) => FuturesPositions.isShort(one) === isLong))
      return localized('不存在反向仓位，请取消只减仓在尝试下单。')
    if (isZero(maxClosePosition(page.market, isLong) ?? ''))
      return localized('可用持仓数量不足，请取消只减仓在尝试下单。')
  }
  if (!isAbove0(amount)) return localized('交易数量必须大于0')
}
