import { PageState } from 'platform/PageState'
import { untilDone } from 'platform/timer'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { TabController } from 'qv_common/widgets/TabController'
import { Localized } from 'qv_localizable/Localized'
import { FuturesOptionalRequest } from 'qv_trade_base/common/FuturesOptionalRequest'
import { QVSpotOptionalRequest } from 'qv_trade_base/common/QVSpotOptionalRequest'
import { areasOf, getAppModuleCms, type MarketArea, type PageType, type QVMarketModuleModel } from '../utils/areas'
import { knownMarkets } from '../utils/knownMarkets'
import { MarketSort } from '../utils/sort'

/** The lists of one kind, which are sorted alike. */
export class QVMarketModulePageState extends PageState {
  readonly session = QVUserInfoManager.sharedInstance
  readonly sort = new MarketSort()
  readonly tabs = new TabController()
  /** Named in the user's language. */
  private marketModuleModelList: readonly QVMarketModuleModel[] = []

  constructor(readonly type: PageType) {
    super()
  }

  get areas(): readonly MarketArea[] {
    return areasOf(this.type, this.marketModuleModelList)
  }

  override initState(): void {
    this.whileVisible(
      () => [],
      () => knownMarkets().follow(),
    )
    if (this.type === 'zones') this.followZones()
    if (this.type === 'optional') this.renewFavourites()
  }

  private followZones(): void {
    let asked: string | undefined
    this.whileVisible(
      () => [Localized.language],
      (language) => {
        if (language === asked) return
        return untilDone(5000, async () => {
          const zones = await getAppModuleCms()
          if (zones && language === Localized.language) {
            this.marketModuleModelList = zones
            asked = language
          }
          return !!zones
        })
      },
    )
  }

  /** Those of another device come with the exchange's list. */
  private renewFavourites(): void {
    this.whileVisible(
      () => [this.session.userInfo?.userId],
      (userId) => {
        if (!userId) return
        void QVSpotOptionalRequest.requestMarketOptionalList()
        void FuturesOptionalRequest.requestMarketOptionalList({ currencyType: 'usdt' })
      },
    )
  }
}
