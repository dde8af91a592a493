import { definePage } from 'qv_common/navigator/definePage'

// The way from one page of this package to the next, whose code loads when it opens.

export const openHomePage = definePage('OTCHomePage', () => import('./pages/market/OTCHomePage'))

/** For which fiat the market is shown. */
export const openSelectFiatPage = definePage(
  'OTCSelectFailCoinPage',
  () => import('./pages/market/OTCSelectFailCoinPage'),
)

/** One order; it shows itself to those who have a part in it. */
export const openOrderDetailPage = definePage(
  'OTCOrderDetail',
  async () => (await import('./pages/orders/OtcOrderDetailPage')).OtcOrderDetailPage,
)

/** All about an order, as it stands. */
export const openOrderFactsPage = definePage(
  'OTCOrderDetailExtensionPage',
  () => import('./pages/orders/OTCOrderDetailExtensionPage'),
)

/** All about the account to which an order's money goes. */
export const openCollectionInfoDetails = definePage(
  'QVOtcCollectionInfoDetails',
  () => import('./pages/orders/QVOtcCollectionInfoDetails'),
)

/** The user's orders. */
export const openOrderHomePage = definePage('OTCOrderHomePage', () => import('./pages/orders/OTCOrderHomePage'))

/** Files an appeal, or says more about one. Ends with true when something was sent. */
export const openAppealSubmit = definePage('QVOTCAppealSubmit', () => import('./pages/appeal/QVOTCAppealSubmit'))

export const openAppealDetail = definePage('QVOTCAppealDetail', () => import('./pages/appeal/QVOTCAppealDetail'))

/** Where others send money to the user. */
export const openPaymentListPage = definePage('OTCPaymentListPage', () => import('./pages/profile/OTCPaymentListPage'))

/** The ways to pay: one to add an account of, or several to tick. */
export const openPayWayListPage = definePage('OTCPayWayListPage', () => import('./pages/profile/OTCPayWayListPage'))

export const openBankSearchPage = definePage('QVBankSearchPage', () => import('./pages/profile/QVBankSearchPage'))

/** A new account, or one to look at. Ends with true when the list of accounts may be another one. */
export const openPaymentSetPage = definePage('OTCPaymentSetPage', () => import('./pages/profile/OTCPaymentSetPage'))

/** The way to the accounts and to the own profile. */
export const openMineSetPage = definePage('OTCMineSetPage', () => import('./pages/profile/OTCMineSetPage'))

/** The user's own profile. */
export const openMineInfoPage = definePage('OTCMineInfoPage', () => import('./pages/profile/OTCMineInfoPage'))

/** How to reach somebody outside the exchange; without a user it is the own page, which can be changed. */
export const openContactMethodPage = definePage(
  'OTCContactMethodPage',
  () => import('./pages/profile/OTCContactMethodPage'),
)

/** Who somebody is, and what they offer. */
export const openMerchantInfoPage = definePage(
  'OTCMerchantInfoPage',
  () => import('./pages/merchant/OTCMerchantInfoPage'),
)

/** The people with whom the user doesn't trade. */
export const openBlacklistPage = definePage('OTCBlacklistPage', () => import('./pages/merchant/OTCBlacklistPage'))

/** Tells the exchange what somebody has done. */
export const openReportPage = definePage('OTCReportPage', () => import('./pages/merchant/OTCReportPage'))

/** What the user offers as a merchant. */
export const openMyAdPage = definePage('OTCMerchantMyAdPage', () => import('./pages/merchant/OTCMerchantMyAdPage'))

/** A new offer, or one that has been taken down. */
export const openSetAdPage = definePage('OTCMerchantSetAdPage', () => import('./pages/merchant/OTCMerchantSetAdPage'))

/** How one becomes a merchant. */
export const openMerchantApplyPage = definePage(
  'OTCMerchantApplyPage',
  () => import('./pages/merchant/OTCMerchantApplyPage'),
)

export const openMerchantApplyOrdinaryPage = definePage(
  'OTCMerchantApplyOrdinaryPage',
  () => import('./pages/merchant/OTCMerchantApplyOrdinaryPage'),
)

export const openMerchantApplyResultPage = definePage(
  'OTCMerchantApplyResultPage',
  () => import('./pages/merchant/OTCMerchantApplyResultPage'),
)

/** Coins for money, without a stranger: by card or by wire. */
export const openFiatMainPage = definePage('OTCFiatMainPage', () => import('./pages/fiat/OTCFiatMainPage'))

/** Yuan for USDT, or the other way round, in one step. */
export const openFiatPage = definePage('FinanceFiatCombination', () => import('./pages/fiat/FinanceFiatCombination'))

export const openCardPurchasePage = definePage(
  'OTCFiatSelectPaymentPage',
  async () => (await import('./pages/fiat/CardPurchasePage')).CardPurchasePage,
)

/** A coin or a fiat that cards can be used with. Ends with its code, or with nothing. */
export const openCodeSelect = definePage('OTCDialogSelect', () => import('./pages/fiat/OTCDialogSelect'))

export const openWirePurchasePage = definePage('WirePurchasePage', () => import('./pages/fiat/WirePurchasePage'))

export const openWireOrderPage = definePage(
  'QVUsdRechargeDetailsPage',
  async () => (await import('./pages/fiat/WireOrderPage')).WireOrderPage,
)

export const openWireOrdersPage = definePage(
  'QVUsdRechargeHistoryPage',
  async () => (await import('./pages/fiat/WireOrdersPage')).WireOrdersPage,
)

export const openLegendPage = definePage('LegendScreen', () => import('./pages/fiat/LegendScreen'))

export const openLegendsTrading = definePage('LegendsTrading', () => import('./pages/fiat/LegendsTrading'))
