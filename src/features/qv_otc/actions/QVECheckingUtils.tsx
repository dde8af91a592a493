import { commonLocalized } from 'qv_common/common/commonLocalized'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { withLoading } from 'qv_common/network/withLoading'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVUsercenter } from 'qv_usercenter/QVUsercenter'
import { localized } from '../assets/localized'
import { getUnfinishedOrders } from '../calls/orders'
import { getSetup, hasAdvancedAuthen, isUnderReview, type MyselfDetailBean, requestUserDetail } from '../calls/people'
import { isSale, type QVOtcAdItem } from '../model/QVOtcAdItem'
import { daysHere } from '../model/QVOtcUser'
import { openOrderHomePage, openPaymentListPage } from '../openPages'
import { otcSession } from '../stores/session'
import { ask, notice } from './alerts'

/** All that the checks look at, asked for at once. */
const facts = (ad: QVOtcAdItem) =>
  Promise.all([
    getSetup(),
    getUnfinishedOrders(ad),
    requestUserDetail(),
    isSale(ad) ? otcSession().getUserAssets() : undefined,
    otcSession().registerDays ??
      otcSession()
        .requestMerchantInfo()
        .then((user) => user && daysHere(user)),
  ])

/** Whether the user may trade on an offer. Where not, it says why, and leads to what is missing. */
export async function checkOTCTradeConditionPass(ad: QVOtcAdItem): Promise<boolean> {
  // The market shows merchants their own offers among the others.
  if (String(ad.userId) === QVUserInfoManager.sharedInstance.userId) {
    CommonToast.show(localized('home.own_offer'))
    return false
  }
  const isHere = stillHere()
  const [steps, orders, detail, balances, days] = await withLoading(true, () => facts(ad))
  if (!steps || !detail || !isHere()) return false
  const sells = isSale(ad)

  if (!steps.isSetNickname)
    return lead('home.otc_first_set_step_nikename_hint', 'common.go_setting', () => usercenter('SetUserNikename'))
  if (sells && !hasAdvancedAuthen(detail)) return certify('home.otc_advanced_hint')
  if (sells && !steps.isSetAccount) return lead('home.set_pay_before_trade', 'common.go_setting', openPaymentListPage)

  if (!sells && !(await acceptsUnfinished(orders?.unfinishedOrderAmount ?? 0))) return false
  if (Number(ad.merchantOrderLimit) > 0 && orders?.merchantOrderCount)
    return refuse(localized('order.unable_to_place_an_order', { '${day}': ad.merchantOrderLimit }))
  if (days === undefined) return offline()
  if (days < ad.registerDays) {
    CommonToast.show(localized('home.otc_registerDay_hint', { '${days}': String(ad.registerDays) }))
    return false
  }
  if (!meetsLevel(detail, ad)) return certify('order.aythen_level_request', 'order.auth_level_high')
  const most = ad.last30dBuyTradeTimesLimit
  if (most && (orders?.otcUser.last30dBuyTradeTimes ?? 0) > most)
    return refuse(localized('order.buy_single_limit', { '${orderNumber}': String(most) }))
  if (!sells)
    return !ad.hasOpenPriceProtect || checkMerchantProtection(orders?.priceProtectLimit ?? ad.priceProtectLimit)

  if (!balances) return offline()
  const available = otcSession().balanceOf(ad.amountUnit)
  // The exchange computes the least amount from money, and rounds.
  if (StringUtil.toNumber(available) - StringUtil.toNumber(ad.minAmount) > -1e-10) return true
  return refuse(localized('confirm.insufficient_balance', { '${balance}': `${available} ${ad.amountUnit}` }))
}

/** Who buys may be under review still. An offer that asks for a phone alone takes every buyer. */
function meetsLevel(detail: MyselfDetailBean, ad: QVOtcAdItem): boolean {
  if (hasAdvancedAuthen(detail)) return true
  return !isSale(ad) && (isUnderReview(detail) || (ad.authLevel !== 0 && ad.authLevel !== 2))
}

/** Whether the user is verified as an offer asks for. Where not, it leads there. */
export async function checkAuthLevel(ad: QVOtcAdItem): Promise<boolean> {
  const isHere = stillHere()
  const detail = await requestUserDetail({ showLoading: true })
  if (!detail || !isHere()) return false
  return meetsLevel(detail, ad) || certify('order.aythen_level_request', 'order.auth_level_high')
}

function offline(): false {
  CommonToast.show(commonLocalized('network_connect_fail'))
  return false
}

type Key = Parameters<typeof localized>[0]

const usercenter = (page: string) => QVModuleService.pushPage('qv_usercenter', page)

function refuse(text: string): false {
  void notice(text)
  return false
}

/** Names what is missing, with the way there. */
function lead(
  text: Key | readonly Key[],
  button: 'common.go_setting' | 'common.go_certification' | 'common.go_bind_mobile',
  go: () => unknown,
): false {
  const content = [text].flat().map((key) => localized(key))
  void ask(content.join(' '), localized(button)).then((goes) => goes && go())
  return false
}
const certify = (...text: Key[]) => lead(text, 'common.go_certification', () => usercenter('QVUserCertification'))

/** Whether the user's identity is verified. Where not, it says so, and leads there unless a check is running. */
export function checkAdvancedAuthen(detail: MyselfDetailBean): boolean {
  if (hasAdvancedAuthen(detail)) return true
  return isUnderReview(detail) ? refuse(localized('home.under_review')) : certify('home.otc_advanced_hint')
}

/** Whether the user can be reached by mail. Where not, it leads there. */
export function checkBindEmail({ email }: MyselfDetailBean): boolean {
  const bind = () => QVModuleService.pages<QVUsercenter>('qv_usercenter')?.SafeAuth({ authType: 'email' })
  return !!email || lead('credit_card_recharge.bind_email_tips', 'common.go_bind_mobile', bind)
}

/** As above, but a check that is running will do. */
export async function newCheckAdvancedAuthen(): Promise<boolean> {
  const isHere = stillHere()
  const detail = await requestUserDetail({ showLoading: true })
  if (!detail || !isHere()) return false
  return hasAdvancedAuthen(detail) || isUnderReview(detail) || certify('home.otc_advanced_hint')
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
  return sees === false && !isLast
}

/** A merchant who protects the price may release coins later. */
export async function checkMerchantProtection(hours: number): Promise<boolean> {
  if (!hours) return true
  const goesOn = await ask(
    <>
      {localized('tips.merchant_protection_tips_one')}
      <span className="text-red">
        {localized('tips.merchant_protection_tips_two', { '${hourNumber}': String(hours) })}
      </span>
      {localized('tips.merchant_protection_tips_three')}
    </>,
    localized('order.continue_to_place_an_order'),
  )
  return !!goesOn
}
