import { asTextOrEmpty, or, record, textOrEmpty, truth } from 'platform/read'
import { fromLinks, QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import {
  openFiatMainPage,
  openFiatPage,
  openHomePage,
  openMineInfoPage,
  openMineSetPage,
  openOrderDetailPage,
  openPaymentListPage,
} from './openPages'
import { askProofs } from './utils/askProofs'

const Order = record({ orderId: asTextOrEmpty })
const Fiat = record({ isBuy: or(truth, true) })
const Area = record({ tradingArea: textOrEmpty })

/** The trade between people, and the purchase of coins with money, as the other modules see them. */
export class QVOTC extends QVFeatureModule {
  readonly moduleName = 'qv_otc'

  override readonly interfaces = {
    renderOTCFiatModule: async () => {
      const { OTCFiatMainPage } = await import('./fiat/OTCFiatMainPage')
      return <OTCFiatMainPage />
    },
  }

  override readonly pages = {
    /** Where the wallet pays fiat money in and out. */
    FinanceFiatCombination: (params: object) => openFiatPage(Fiat(params)),
    OTCFiatMain: fromLinks(() => openFiatMainPage({ isPage: true })),
    OTCHomePage: fromLinks((params: object) => openHomePage({ tradingArea: Area(params).tradingArea })),
    OTCMineInfo: () => openMineInfoPage(),
    OTCMineSet: () => openMineSetPage(),
    /** Notices lead to an order. */
    OTCOrderDetail: fromLinks((params: object) => openOrderDetailPage({ orderId: Number(Order(params).orderId) })),
    OTCPaymentList: () => openPaymentListPage(),
    OTCSafeVerify: () => askProofs('dynamicOrGoogle'),
  }
}
