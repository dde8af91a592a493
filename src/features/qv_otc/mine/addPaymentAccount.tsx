import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { localized } from '../common/localized'
import { PayWayIcon } from '../component/PayWayIcon'
import { otcFilter } from '../home/QVOtcHomeFilterItem'
import type { QVOtcUserAccount } from '../model/QVOtcUserAccount'
import { openPaymentSetPage } from '../openPages'
import { payWayName, payWaysFor, type QVOtcPayWay } from '../store/QVOtcPayWayStore'
import { otcSession } from '../store/session'
import { notice } from '../utils/alerts'

/** Lets the user choose a pay way, then fill in an account of it. Ends with true when the accounts may be others now. */
export async function addPaymentAccount(accounts: readonly QVOtcUserAccount[]): Promise<boolean> {
  const items = payWaysFor(otcFilter.currency?.showName).map((identify) => ({
    identify,
    text: payWayName(identify),
    icon: <PayWayIcon type={identify.accountType} />,
  }))
  const payWay = await QVActionDialog.show(items)
  if (!payWay) return false
  if (!(await isFull(payWay, accounts))) return (await openPaymentSetPage({ payWay })) ?? false
  await notice(localized('payment.toast.not_support_more_payment'))
  return false
}

/** Three accounts of a bank, one of anything else; certified merchants have as many as they like. */
async function isFull({ accountType }: QVOtcPayWay, accounts: readonly QVOtcUserAccount[]): Promise<boolean> {
  const count = accounts.filter(({ type }) => type === accountType).length
  if (count < (accountType === 1 || accountType === 21 ? 3 : 1)) return false
  const { type = 0 } = otcSession().user ?? (await otcSession().requestMerchantInfo()) ?? {}
  return type < 3
}
