import { listOf, or, record } from 'platform/read'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import type { QVNetworkError } from 'qv_common/network/General'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { localized } from '../common/localized'
import { PayWayIcon } from '../component/PayWayIcon'
import { QVOtcAdItem } from '../model/QVOtcAdItem'
import { payWayName, payWaysFor } from '../store/QVOtcPayWayStore'
import { ask } from '../utils/alerts'
import { OTCNetworkUtils } from '../utils/OTCNetworkUtils'
import { tradeOn } from '../utils/tradeOn'
import type { ExpressCard } from './ExpressCard'

const Reply = record({ list: or(listOf(QVOtcAdItem), []) })

/** What is wrong with the amount, or ''. */
function problemOf({ side, isMoney, amount, available, pair }: ExpressCard): string {
  const { text } = amount
  if (!(Number(text) >= 1e-8))
    return localized('shortcut.inputEmptyHint', {
      '${option}': localized(side === 'buy' ? 'shortcut.topUp' : 'shortcut.withdrawal'),
      '${type}': localized(isMoney ? 'shortcut.typeAmount' : 'shortcut.typeQuantity'),
    })
  if (side === 'buy') return isMoney && Number(text) < 100 ? localized('shortcut.inputLessHint') : ''
  if (isMoney || !StringUtil.greaterThanDecStr(text, available ?? '0')) return ''
  return localized('shortcut.inputOverBalanceHint', {
    '${balance}': StringUtil.withDecimal(available ?? '0', pair?.numberBixDian ?? 8),
    '${unit}': pair?.currencyType ?? '',
  })
}

/** The offers that fit, the best first; nothing after a failure, which the user has been told. */
async function findAds(card: ExpressCard, payWay: number): Promise<readonly QVOtcAdItem[] | undefined> {
  const params = {
    isBuy: card.side === 'buy' ? '2' : '1',
    price: card.amount.text,
    payWay: String(payWay),
    marketName: card.pair?.marketName,
    amountType: card.isMoney ? '2' : '1',
  }
  try {
    return (await OTCNetworkUtils.request('fastOtcAd', params, Reply, { showLoading: true })).data.list
  } catch (error) {
    const { code, message } = error as QVNetworkError
    if (code === '60000') return []
    CommonToast.show(message)
  }
}

/** Finds the best offer for what a card says, and goes on to the order. `search` shows all offers instead. */
export async function tradeExpress(card: ExpressCard, search: () => void): Promise<void> {
  if (!QVUserInfoManager.sharedInstance.isLogin) {
    await QVModuleService.pushPage('qv_login', 'LoginPage')
    return
  }
  const { pair } = card
  const problem = pair && problemOf(card)
  if (problem) {
    CommonToast.show(problem)
    return
  }
  const payWay = pair && (await choosePayWay(pair.exchangeType))
  if (pair && !payWay) return
  const ads = pair && payWay ? await findAds(card, payWay) : []
  if (!ads) return
  const [ad] = ads
  if (!ad || !pair) {
    if (await ask(localized('shortcut.adListEmptyHint'), localized('shortcut.manuallySearch'))) search()
    return
  }
  const { isMoney, amount } = card
  await tradeOn(ad, pair, { payWay, isMoney, amount: amount.text, others: ads.slice(0, 3), channel: 1 })
}

const choosePayWay = (fiat: string) =>
  QVActionDialog.show(
    payWaysFor(fiat).map((payWay) => ({
      identify: payWay.accountType,
      text: payWayName(payWay),
      icon: <PayWayIcon type={payWay.accountType} />,
    })),
  )
