import { asTextOrEmpty, or, record, textOrEmpty, truth } from 'platform/read'
import { fromLinks, type Given, QVFeatureModule } from 'qv_module_service/QVFeatureModule'

const pages = () => import('./openPages')

const Order = record({ orderId: asTextOrEmpty })
const Fiat = record({ isBuy: or(truth, true) })
const Area = record({ tradingArea: textOrEmpty })

/** The trade between people, and the purchase of coins with money, as the other modules see them. */
export class QVOTC extends QVFeatureModule {
  readonly moduleName = 'qv_otc'

  override readonly interfaces = {
    renderOTCFiatModule: async () => {
      const { OTCFiatMainPage } = await import('./pages/fiat/OTCFiatMainPage')
      return <OTCFiatMainPage />
    },
  }

  override readonly pages = {
    /** Where the wallet pays fiat money in and out. */
    FinanceFiatCombination: async (params: Given<typeof Fiat> = {}) => (await pages()).openFiatPage(Fiat(params)),
    OTCFiatMain: fromLinks(async () => (await pages()).openFiatMainPage({ isPage: true })),
    OTCHomePage: fromLinks(async (params: Given<typeof Area> = {}) =>
      (await pages()).openHomePage({ tradingArea: Area(params).tradingArea }),
    ),
    OTCMineInfo: async () => (await pages()).openMineInfoPage(),
    OTCMineSet: async () => (await pages()).openMineSetPage(),
    /** Notices lead to an order. */
    OTCOrderDetail: fromLinks(async (params: Given<typeof Order> = {}) =>
      (await pages()).openOrderDetailPage({ orderId: Order(params).orderId }),
    ),
    OTCPaymentList: async () => (await pages()).openPaymentListPage(),
    OTCSafeVerify: async () => (await import('./actions/askProofs')).askProofs('dynamicOrGoogle'),
  }
}
