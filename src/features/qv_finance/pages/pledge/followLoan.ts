import type { PageState } from 'platform/PageState'
import { keepGiven } from 'qv_common/utils/keepCurrent'
import { Loaded } from 'qv_common/utils/Loaded'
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
): Loaded<PledgeRecordDetailModel> {
  const loan = new Loaded(() => requestPledgeRecordDetail(page.detail.orderNo), page.detail)
  const take = (detail?: PledgeRecordDetailModel) => {
    page.detail = detail ?? { ...page.detail, ...unknown }
  }
  keepGiven(page, loan, take, milliseconds)
  return loan
}
