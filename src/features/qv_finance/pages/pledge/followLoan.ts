import { reaction } from 'mobx'
import type { PageState } from 'platform/PageState'
import { follow } from 'qv_common/utils/follow'
import { Balance } from 'qv_common/utils/Loaded'
import { type PledgeRecordDetailModel, requestPledgeRecordDetail } from '../../calls/pledge'

/** What payments change, while it is not known. */
const unknown = {
  pledgeNumber: '--',
  totalLiability: '--',
  remainingPrincipal: '--',
  remainingInterest: '--',
  currentPledgeRate: '--',
  available: '--',
  maxRemovableNumber: '--',
}

/** Keeps a page's loan as the exchange knows it. */
export function followLoan(
  page: PageState & { detail: PledgeRecordDetailModel },
  milliseconds?: number,
): Balance<PledgeRecordDetailModel> {
  const loan = new Balance(() => requestPledgeRecordDetail(page.detail.orderNo), page.detail)
  const take = (detail?: PledgeRecordDetailModel) => {
    page.detail = detail ?? { ...page.detail, ...unknown }
  }
  page.own(reaction(() => loan.value, take))
  follow(page, () => [loan], milliseconds)
  return loan
}
