import { definePage } from 'qv_common/navigator/definePage'

// The way from one page of this package to the next, whose code loads when it opens.

const bills = () => import('./finance_bill/spot/FinanceRecordsCombination')
export const openFinanceRecords = definePage('FinanceRecordsCombination', bills)
export const openSpotRecords = definePage('SpotRecordsCombination', bills)
export const openSpotDetails = definePage('FinanceSpotDetails', () => import('./finance_spot/FinanceSpotDetails'))

export const openTopUp = definePage('FinanceTopUp', () => import('./finance_operation/finance_top_up/FinanceTopUp'))
export const openWithdrawal = definePage(
  'FinanceWithdrawal',
  () => import('./finance_operation/finance_withdrawal/FinanceWithdrawal'),
)
export const openWithdrawalSuccess = definePage(
  'WithdrawalSuccessDialog',
  () => import('./finance_operation/finance_withdrawal/WithdrawalSuccessDialog'),
)
export const openWithdrawalAddresses = definePage(
  'FinanceWithdrawalAddress',
  () => import('./finance_operation/finance_withdrawal_address/FinanceWithdrawalAddress'),
)
/** Ends with true when an address was saved. */
export const openAddAddress = definePage(
  'FinanceWithdrawalAddAddress',
  () => import('./finance_operation/finance_withdrawal_address/FinanceWithdrawalAddAddress'),
)
export const openMoneyRecords = definePage(
  'ToUpWithdrawalCombination',
  () => import('./finance_bill/toup_withdrawal_records/ToUpWithdrawalCombination'),
)
export const openMoneyDetails = definePage(
  'ToUpWithdrawalDetails',
  () => import('./finance_bill/toup_withdrawal_records/ToUpWithdrawalDetails'),
)

export const openTransfer = definePage(
  'FinanceTransfer',
  () => import('./finance_operation/finance_transfer/FinanceTransfer'),
)
/** Ends with the account at the other end of a transfer. */
export const openTransferAccount = definePage(
  'FinanceTransferAccount',
  () => import('./finance_operation/finance_transfer/FinanceTransferAccount'),
)
export const openConvert = definePage(
  'FinanceConvert',
  () => import('./finance_operation/finance_convert/FinanceConvert'),
)
export const openConvertInvitation = definePage(
  'FinanceConvertInvitationPage',
  () => import('./finance_operation/finance_convert/FinanceConvertInvitationPage'),
)
export const openSmallAssets = definePage(
  'FinanceSmallAmountsAssets',
  () => import('./finance_operation/finance_small_assets/FinanceSmallAmountsAssets'),
)
export const openSmallAssetsRecords = definePage(
  'FinanceSmallAmountsRecord',
  () => import('./finance_operation/finance_small_assets/FinanceSmallAmountsRecord'),
)

export const openBorrowRepay = definePage(
  'FinanceBorrowRepayCombination',
  () => import('./finance_operation/finance_borrow_repay/FinanceBorrowRepayCombination'),
)
export const openLeverRecords = definePage(
  'LeverRecordsCombination',
  () => import('./finance_bill/LeverRecordsCombination'),
)
export const openCrossLeverDetails = definePage(
  'FinanceCrossLeverDetails',
  () => import('./finance_lever/FinanceCrossLeverDetails'),
)
export const openIsolatedLeverDetails = definePage(
  'FinanceIsolatedLeverDetails',
  () => import('./finance_lever/FinanceIsolatedLeverDetails'),
)

export const openPledgeBorrow = definePage(
  'FinancePledgeBorrowCombination',
  () => import('./finance_pledge/FinancePledgeBorrowCombination'),
)
export const openPledgeRecords = definePage(
  'PledgeRecordsCombination',
  () => import('./finance_bill/PledgeRecordsCombination'),
)
export const openPledgeDetails = definePage(
  'FinancePledgeDetails',
  () => import('./finance_pledge/FinancePledgeDetails'),
)
export const openPledgeAdjust = definePage(
  'FinancePledgeAdjustCombination',
  () => import('./finance_pledge/FinancePledgeAdjust'),
)
export const openPledgeRepay = definePage('FinancePledgeRepay', () => import('./finance_pledge/FinancePledgeRepay'))

export const openManagementDetails = definePage(
  'FinanceManagementDetails',
  () => import('./finance_management/FinanceManagementDetails'),
)
export const openManagementPurchaseForm = definePage(
  'FinanceManagementPurchaseForm',
  () => import('./finance_management/FinanceManagementPurchaseForm'),
)
export const openManagementPurchaseStatus = definePage(
  'FinanceManagementPurchaseStatus',
  () => import('./finance_management/FinanceManagementPurchaseStatus'),
)
export const openManagementRecords = definePage(
  'ManagementRecordsCombination',
  () => import('./finance_bill/ManagementRecordsCombination'),
)
