import { definePage } from 'qv_common/navigator/definePage'

// The way from one page of this package to the next, whose code loads when it opens.

const bills = () => import('./pages/records/FinanceRecordsCombination')
export const openFinanceRecords = definePage('FinanceRecordsCombination', bills)
export const openSpotRecords = definePage('SpotRecordsCombination', bills)
export const openSpotDetails = definePage('FinanceSpotDetails', () => import('./pages/spot/FinanceSpotDetails'))

export const openTopUp = definePage('FinanceTopUp', () => import('./pages/deposit/FinanceTopUp'))
export const openWithdrawal = definePage('FinanceWithdrawal', () => import('./pages/withdrawal/FinanceWithdrawal'))
export const openWithdrawalSuccess = definePage(
  'WithdrawalSuccessDialog',
  () => import('./pages/withdrawal/WithdrawalSuccessDialog'),
)
export const openWithdrawalAddresses = definePage(
  'FinanceWithdrawalAddress',
  () => import('./pages/addresses/FinanceWithdrawalAddress'),
)
/** Ends with true when an address was saved. */
export const openAddAddress = definePage(
  'FinanceWithdrawalAddAddress',
  () => import('./pages/addresses/FinanceWithdrawalAddAddress'),
)
export const openMoneyRecords = definePage(
  'ToUpWithdrawalCombination',
  () => import('./pages/records/ToUpWithdrawalCombination'),
)
export const openMoneyDetails = definePage(
  'ToUpWithdrawalDetails',
  () => import('./pages/records/ToUpWithdrawalDetails'),
)

export const openTransfer = definePage('FinanceTransfer', () => import('./pages/transfer/FinanceTransfer'))
/** Ends with the account at the other end of a transfer. */
export const openTransferAccount = definePage(
  'FinanceTransferAccount',
  () => import('./pages/transfer/FinanceTransferAccount'),
)
export const openConvert = definePage('FinanceConvert', () => import('./pages/convert/FinanceConvert'))
export const openConvertInvitation = definePage(
  'FinanceConvertInvitationPage',
  () => import('./pages/convert/FinanceConvertInvitationPage'),
)
export const openSmallAssets = definePage(
  'FinanceSmallAmountsAssets',
  () => import('./pages/smallAssets/FinanceSmallAmountsAssets'),
)
export const openSmallAssetsRecords = definePage(
  'FinanceSmallAmountsRecord',
  () => import('./pages/smallAssets/FinanceSmallAmountsRecord'),
)

export const openBorrowRepay = definePage(
  'FinanceBorrowRepayCombination',
  () => import('./pages/borrowRepay/FinanceBorrowRepayCombination'),
  ({ account }) => ({ place: `Loans ${account.coins}` }),
)
export const openLeverRecords = definePage(
  'LeverRecordsCombination',
  () => import('./pages/records/LeverRecordsCombination'),
)
export const openCrossLeverDetails = definePage(
  'FinanceCrossLeverDetails',
  () => import('./pages/margin/FinanceCrossLeverDetails'),
)
export const openIsolatedLeverDetails = definePage(
  'FinanceIsolatedLeverDetails',
  () => import('./pages/margin/FinanceIsolatedLeverDetails'),
)

export const openPledgeBorrow = definePage(
  'FinancePledgeBorrowCombination',
  () => import('./pages/pledge/FinancePledgeBorrowCombination'),
)
export const openPledgeRecords = definePage(
  'PledgeRecordsCombination',
  () => import('./pages/records/PledgeRecordsCombination'),
)
export const openPledgeDetails = definePage('FinancePledgeDetails', () => import('./pages/pledge/FinancePledgeDetails'))
export const openPledgeAdjust = definePage(
  'FinancePledgeAdjustCombination',
  () => import('./pages/pledge/FinancePledgeAdjust'),
  ({ detail }) => ({ place: `FinancePledgeAdjust ${detail.orderNo}` }),
)
export const openPledgeRepay = definePage(
  'FinancePledgeRepay',
  () => import('./pages/pledge/FinancePledgeRepay'),
  ({ detail }) => ({ place: `FinancePledgeRepay ${detail.orderNo}` }),
)

export const openManagementDetails = definePage(
  'FinanceManagementDetails',
  () => import('./pages/savings/FinanceManagementDetails'),
)
export const openManagementPurchaseForm = definePage(
  'FinanceManagementPurchaseForm',
  () => import('./pages/savings/FinanceManagementPurchaseForm'),
  ({ type, product }) => ({ place: `FinanceManagementPurchaseForm ${type} ${product.fundsType}` }),
)
export const openManagementPurchaseStatus = definePage(
  'FinanceManagementPurchaseStatus',
  () => import('./pages/savings/FinanceManagementPurchaseStatus'),
)
export const openManagementRecords = definePage(
  'ManagementRecordsCombination',
  () => import('./pages/records/ManagementRecordsCombination'),
)
