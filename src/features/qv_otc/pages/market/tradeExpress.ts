import { stillHere } from 'qv_common/navigator/QVNavigator'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { signedIn } from 'qv_common/utils/signedIn'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVUsercenter } from 'qv_usercenter/QVUsercenter'
import { ask } from '../../actions/alerts'
import { tradeOn } from '../../actions/tradeOn'
import { localized } from '../../assets/localized'
import { findAds } from '../../calls/offers'
import { hasAdvancedAuthen, requestUserDetail } from '../../calls/people'
import { OTCFormatter } from '../../model/OTCFormatter'
import type { ExpressCard } from './ExpressCard'
import { showOTCPaywayDialog } from './OTCPaywayDialog'
import { otcEventBus, SwitchTradingAreaEvent } from './SwitchTradingAreaEvent'

/** What is wrong with the amount, or ''. */
export function problemOf({ side, isMoney, amount, available, pair }: ExpressCard): string {
  const { text } = amount
  if (!(Number(text) >= 1e-8))
    return localized('shortcut.inputEmptyHint', {
      '${option}': localized(side === 'buy' ? 'shortcut.topUp' : 'shortcut.withdrawal'),
      '${type}': localized(isMoney ? 'shortcut.typeAmount' : 'shortcut.typeQuantity'),
    })
  if (side === 'buy') return isMoney && Number(text) < 100 ? localized('shortcut.inputLessHint') : ''
  // Where nobody knows, the checks before the order decide.
  if (isMoney || available === undefined || !StringUtil.greaterThanDecStr(text, available)) return ''
  return localized('shortcut.inputOverBalanceHint', {
    '${balance}': OTCFormatter.substring(available, pair?.numberBixDian ?? 8) ?? '',
    '${unit}': pair?.currencyType ?? '',
  })
}

/** Leads who is not verified there. */
export async function offerVerification(): Promise<void> {
  if (await ask(localized('confirm.real_name_authentication'), localized('confirm.to_verify')))
    void QVModuleService.pages<QVUsercenter>('qv_usercenter')?.QVUserCertification()
}

/** Only who is verified sells. Where nobody knows, the checks before the order decide. */
async function maySell(isHere: () => boolean): Promise<boolean> {
  const detail = await requestUserDetail({ showLoading: true })
  if (!isHere()) return false
  if (!detail || hasAdvancedAuthen(detail)) return true
  await offerVerification()
  return false
}

/** Nobody fits: the user may look through all offers. */
async function searchByHand({ side, coin }: ExpressCard): Promise<void> {
  if (await ask(localized('shortcut.adListEmptyHint'), localized('shortcut.manuallySearch')))
    otcEventBus.fire(new SwitchTradingAreaEvent('p2p', side, coin))
}

/** Finds the best offer for what a card says, and goes on to the order. */
export const tradeExpress = signedIn(async (card: ExpressCard): Promise<void> => {
  const { side, pair, isMoney, amount } = card
  if (!pair) return searchByHand(card)
  const isHere = stillHere()
  if (side === 'sell' && !(await maySell(isHere))) return
  const problem = problemOf(card)
  if (problem) {
    CommonToast.show(problem)
    return
  }
  const payWay = await showOTCPaywayDialog()
  const wanted = { side, isMoney, amount: amount.text, marketName: pair.marketName }
  const ads = payWay === undefined ? undefined : await findAds({ ...wanted, payWay })
  if (!ads || !isHere()) return
  const [ad] = ads
  if (!ad) return searchByHand(card)
  const others = ads.length > 1 ? ads.slice(0, 3) : []
  await tradeOn(ad, pair, { payWay, isMoney, amount: amount.text, others, channel: 1 })
})
