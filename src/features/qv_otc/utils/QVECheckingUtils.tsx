import { number, or, record, truth } from 'platform/read'
import { withLoading } from 'qv_common/network/withLoading'
import { NumUtil } from 'qv_common/utils/NumUtil'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { localized } from '../common/localized'
import { isSale, type QVOtcAdItem } from '../model/QVOtcAdItem'
import { hasAdvancedAuthen, isUnderReview, QVOtcUser, requestUserDetail } from '../model/QVOtcUser'
import { openOrderHomePage, openPaymentListPage } from '../openPages'
import { otcSession } from '../store/session'
import { ask, notice } from './alerts'
import { OTCNetworkUtils } from './OTCNetworkUtils'

const FirstStep = record({ isSetNickname: or(truth, false), isSetAccount: or(truth, false) })
const Unfinished = record({
  unfinishedOrderAmount: or(number, 0),
  priceProtectLimit: or(number, 0),
  merchantOrderCount: or(number, 0),
  otcUser: QVOtcUser,
})

/** All that the checks look at, asked for at once. */
const facts = (ad: QVOtcAdItem) =>
  Promise.all([
    OTCNetworkUtils.ask('getFirstSetStep', {}, FirstStep),
    OTCNetworkUtils.ask(
      'getUnfinishedOrderAmount',
      { adUserId: String(ad.userId), merchantOrderLimit: ad.merchantOrderLimit },
      Unfinished,
    ),
    requestUserDetail(),
    isSale(ad) ? otcSession().getUserAssets() : undefined,
  ])

const day = 86_400_000

/**
 * Whether the user may trade on an offer. Where not, it says why, and leads to what is missing. `registerDays` is how
 * long the user has been trading here.
 */
export async function checkOTCTradeConditionPass(ad: QVOtcAdItem, registerDays?: number): Promise<boolean> {
  const [steps, orders, detail] = await withLoading(true, () => facts(ad))
  if (!steps || !detail) return false
  const sells = isSale(ad)

  if (!steps.isSetNickname)
    return lead('home.otc_first_set_step_nikename_hint', 'common.go_setting', () => usercenter('SetUserNikename'))
  if (sells && !hasAdvancedAuthen(detail)) return certify('home.otc_advanced_hint')
  if (sells && !steps.isSetAccount) return lead('home.set_pay_before_trade', 'common.go_setting', openPaymentListPage)

  if (!sells && !(await acceptsUnfinished(orders?.unfinishedOrderAmount ?? 0))) return false
  if (Number(ad.merchantOrderLimit) > 0 && orders?.merchantOrderCount)
    return refuse(localized('order.unable_to_place_an_order', { '${day}': ad.merchantOrderLimit }))
  const days = registerDays ?? Math.floor((Date.now() - (orders?.otcUser.registerTime ?? 0)) / day)
  if (days < ad.registerDays) {
    CommonToast.show(localized('home.otc_registerDay_hint', { '${days}': String(ad.registerDays) }))
    return false
  }
  const asksIdentity = sells || ad.authLevel === 0 || ad.authLevel === 2
  if (asksIdentity && !hasAdvancedAuthen(detail) && (sells || !isUnderReview(detail)))
    return certify('order.aythen_level_request')
  const most = ad.last30dBuyTradeTimesLimit
  if (most && (orders?.otcUser.last30dBuyTradeTimes ?? 0) > most)
    return refuse(localized('order.buy_single_limit', { '${orderNumber}': String(most) }))
  if (!sells) return !ad.hasOpenPriceProtect || acceptsProtection(orders?.priceProtectLimit ?? 0)

  const available = otcSession().balanceOf(ad.amountUnit)
  if (NumUtil.greaterOrEqualDecStr(available, ad.minAmount || '0')) return true
  return refuse(localized('confirm.insufficient_balance', { '${balance}': `${available} ${ad.amountUnit}` }))
}

const usercenter = (page: string) => QVModuleService.pushPage('qv_usercenter', page)

function refuse(text: string): false {
  void notice(text)
  return false
}

/** Names what is missing, with the way there. */
function lead(
  text: Parameters<typeof localized>[0],
  button: 'common.go_setting' | 'common.go_certification',
  go: () => unknown,
): false {
  void ask(localized(text), localized(button)).then((goes) => goes && go())
  return false
}
const certify = (text: Parameters<typeof localized>[0]) =>
  lead(text, 'common.go_certification', () => usercenter('QVUserCertification'))

/** Whether the user's identity is verified. Where not, it says so, and leads there unless a check is running. */
export async function isVerified(text: Parameters<typeof localized>[0]): Promise<boolean> {
  const detail = await requestUserDetail()
  if (!detail) return false
  if (hasAdvancedAuthen(detail)) return true
  return isUnderReview(detail) ? refuse(localized('home.under_review')) : certify(text)
}

/** From three unfinished purchases on there is no going on. */
async function acceptsUnfinished(count: number): Promise<boolean> {
  if (!count) return true
  const isLast = count >= 3
  const text = isLast ? 'order.repeat_buy_order_remind_two' : 'order.repeat_buy_order_remind_one'
  const sees = await ask(
    localized(text, { '${orderNumber}': String(count) }),
    localized('order.see_order'),
    localized(isLast ? 'common.dialog_cancel' : 'order.continue_to_place_an_order'),
  )
  if (sees) void openOrderHomePage()
  return !sees && !isLast
}

async function acceptsProtection(hours: number): Promise<boolean> {
  if (!hours) return true
  return ask(
    <>
      {localized('tips.merchant_protection_tips_one')}
      <span className="text-red">
        {localized('tips.merchant_protection_tips_two', { '${hourNumber}': String(hours) })}
      </span>
      {localized('tips.merchant_protection_tips_three')}
    </>,
    localized('order.continue_to_place_an_order'),
  )
}
