import { elapsed } from 'platform/now'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { tradeLocalized } from 'qv_trade_base/common/tradeLocalized'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import { isTooLate, sayNotSent, showUnknownOutcome, type Tap } from 'qv_trade_base/utils/OrderTaps'
import { localized } from '../../assets/localized'
import { explainContest } from '../competition/explainContest'
import { sayTermsChanged } from './changes'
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
    (form, tap) =>
      // One sign from the tap on: it holds this form, and no page that the user goes to meanwhile.
      form.armed === form.side ? page.taps.hold(() => place(page, button, form, tap)) : check(page, button, form, tap),
  )

async function check(page: QVFuturesPageState, button: OrderButton, form: Form, { isShown }: Tap): Promise<void> {
  const { market, account } = form
  if (!(await mayTrade(page))) return
  const isKnown = (account.isSet && !!market.digits) || (await page.taps.hold(() => loadTerms(form)))
  if (!isKnown && !(page.isClosing && account.isSet)) return CommonToast.show(commonLocalized('network_connect_fail'))
  if (!isShown() || !hasValues(form)) return
  arm(page, form.side)
  canTrade(page, quantity(page, button), button)
}

/** What is confirmed goes out as it stands there at the tap, wherever the user is by then, or they hear that it doesn't. */
async function place(page: QVFuturesPageState, button: OrderButton, form: Form, tap: Tap): Promise<void> {
  const { account, order } = form
  const amount = quantity(page, button)
  if (!hasValues(form) || !canTrade(page, amount, button) || elapsed(page.lastClickTime) <= pause) return
  const { isClosing } = page
  const [terms, since] = [account.terms, Date.now()]
  // Who is still there has just turned away from what was asked.
  if (!(await mayTrade(page))) return page.isFree ? undefined : sayNotSent(tap)
  // It may have been changed elsewhere. What a position is closed with can't change while there is one, and waits for nothing.
  const isKnown = (isClosing && account.isSet) || (await loadTerms(form))
  if (!isKnown || !tap.isTheirs() || isTooLate(since)) return sayNotSent(tap)
  if (account.terms !== terms) return sayTermsChanged()
  page.lastClickTime = Date.now()
  const reply = await page.family.place({ ...form, amount })
  // Whoever has signed in meanwhile has ordered nothing.
  if (!tap.mayHear()) return
  order.clear()
  if (!reply) void showUnknownOutcome()
  else if (!tap.isHere() || !explainContest(reply)) CommonToast.show(reply.message || tradeLocalized('委托已提交'))
  // The page may show another market by now, which has the same balance.
  if (!reply) page.market.account.forget()
  void page.market.renew()
}

const mayTrade = async (page: QVFuturesPageState): Promise<boolean> =>
  !page.family.isPerpetual || page.agreement.check(() => page.isFree)

/** How the user trades here, which decides what the order means. Tells whether it is known. */
async function loadTerms({ market, account }: Form): Promise<boolean> {
  const [isSet] = await Promise.all([
    market.family.reloadSettings(market, account),
    market.digits || market.markPrice.load(),
  ])
  return isSet && !!market.digits
}

type Form = ReturnType<typeof readForm>

/** The order as the screen shows it, but for its amount: that may follow the price until it is confirmed. */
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

/** Tells whether all is written that the order needs. If not, the user hears what is missing. */
function hasValues(form: Form): boolean {
  const problem = checkPageValue(form)
  if (problem) CommonToast.show(problem)
  return !problem
}

function checkPageValue({ order, entrustType, price, triggerPrice }: Form): string | undefined {
  if (entrustType === 'plan' && !triggerPrice) return localized('请输入触发价格')
  if (entrustType === 'plan' && !isAbove0(triggerPrice)) return localized('触发价格必须大于0')
  if (entrustType !== 'market' && !price) return localized('请输入交易价格')
  if (entrustType !== 'market' && !isAbove0(price)) return localized('交易价格必须大于0')
  if (!order.amountInputController.text.trim()) return localized('请输入交易数量')
}

/** Tells whether the button can trade so much. If not, the user hears why, and begins anew. */
function canTrade(page: QVFuturesPageState, amount: string, button: OrderButton): boolean {
  const lack = checkAmount(page, amount, button)
  if (!lack) return true
  disarm(page)
  CommonToast.show(lack)
  return false
}

function checkAmount(page: QVFuturesPageState, amount: string, { isLong }: OrderButton): string | undefined {
  const { known: positions } = page.market.account.positions
  // Where nothing can be closed nothing could be written either: the reason says more.
  if (page.isReducing && positions) {
    if (!positions.some((one) => FuturesPositions.isShort(one) === isLong))
      return localized('不存在反向仓位，请取消只减仓在尝试下单。')
    if (isZero(maxClosePosition(page.market, isLong) ?? ''))
      return localized('可用持仓数量不足，请取消只减仓在尝试下单。')
  }
  if (!isAbove0(amount)) return localized('交易数量必须大于0')
}
