import { elapsed } from 'platform/now'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { withLoading } from 'qv_common/network/withLoading'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { tradeLocalized } from 'qv_trade_base/common/tradeLocalized'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import { showUnknownOutcome } from 'qv_trade_base/utils/OrderTaps'
import { localized } from '../../assets/localized'
import { explainContest } from '../competition/explainContest'
import { arm, disarm } from './input'
import { getSide, maxClosePosition, quantity } from './limits'
import type { OrderButton, QVFuturesPageState } from './QVFuturesPageState'

const { greaterThanDecStr, isZero } = StringUtil
const isAbove0 = (text: string) => greaterThanDecStr(text, '0')

/** Between two orders: who taps on means the first one. */
const pause = 3000

/** The first tap checks the order, the second places it. */
export const doOrderButtonOnTap = (page: QVFuturesPageState, button: OrderButton): Promise<void> =>
  page.taps.run(
    () => readForm(page, button),
    async (form, isShown) => {
      const { order, market, account, side, price, triggerPrice } = form
      if (page.family.hasModes && !(await page.agreement.check(() => page.isFree))) return
      const isArmed = order.armed === side
      // How the user trades here decides what the order means, and may have been changed elsewhere.
      const load = async () => {
        const [isSet] = await Promise.all([
          page.family.reloadSettings(market, account),
          market.digits || market.markPrice.load(),
        ])
        return isSet && !!market.digits
      }
      const isKnown = !(isArmed || !account.isSet || !market.digits) || (await withLoading(true, load))
      // What a position is closed with can't change while there is one.
      if (!isKnown && !(page.isClosing && account.isSet))
        return CommonToast.show(commonLocalized('network_connect_fail'))
      if (!isShown()) return
      const problem = checkPageValue(form)
      if (problem) return CommonToast.show(problem)
      if (!isArmed) arm(page, side)
      const amount = quantity(page, button)
      const lack = checkAmount(page, amount, button)
      if (lack) {
        disarm(page)
        return CommonToast.show(lack)
      }
      if (!isArmed || elapsed(page.lastClickTime) <= pause) return
      page.lastClickTime = Date.now()
      const reply = await page.family.place(page, { button, amount, price, triggerPrice })
      order.clear()
      if (!reply) void showUnknownOutcome()
      else if (!explainContest(reply)) CommonToast.show(reply.message || tradeLocalized('委托已提交'))
      void market.renew()
    },
  )

type Form = ReturnType<typeof readForm>

/** The order as the screen shows it, but for its amount: that follows the price until the order goes out. */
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
    armed: order.armed,
    price: entrustType === 'market' ? '' : order.priceInputController.text.trim(),
    triggerPrice: entrustType === 'plan' ? order.triggerInputController.text.trim() : '',
  }
}

function checkPageValue({ order, entrustType, price, triggerPrice }: Form): string | undefined {
  if (entrustType === 'plan' && !triggerPrice) return localized('请输入触发价格')
  if (entrustType === 'plan' && !isAbove0(triggerPrice)) return localized('触发价格必须大于0')
  if (entrustType !== 'market' && !price) return localized('请输入交易价格')
  if (entrustType !== 'market' && !isAbove0(price)) return localized('交易价格必须大于0')
  if (!order.amountInputController.text.trim()) return localized('请输入交易数量')
}

function checkAmount(page: QVFuturesPageState, amount: string, { isLong }: OrderButton): string | undefined {
  const { rows: positions } = page.market.account.positions
  // Where nothing can be closed nothing could be written either: the reason says more.
  if (page.isReducing && positions) {
    if (!positions.some((one) => FuturesPositions.isShort(one) === isLong))
      return localized('不存在反向仓位，请取消只减仓在尝试下单。')
    if (isZero(maxClosePosition(page.market, isLong) ?? ''))
      return localized('可用持仓数量不足，请取消只减仓在尝试下单。')
  }
  if (!isAbove0(amount)) return localized('交易数量必须大于0')
}
