import { PageState } from 'platform/PageState'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { TabController } from 'qv_common/widgets/TabController'
import { Localized } from 'qv_localizable/Localized'
import { askUntilAnswered } from '../../calls/askUntilAnswered'
import { areasOf, getAppModuleCms, type MarketArea, type PageType, type QVMarketModuleModel } from '../../stores/areas'
import { renewFavourites } from '../../stores/favouriteChanges'
import { knownMarkets } from '../../stores/knownMarkets'
import { MarketSort } from '../../stores/sort'

/** The lists of one kind, which are sorted alike. */
export class QVMarketModulePageState extends PageState {
  readonly session = QVUserInfoManager.sharedInstance
  readonly sort = new MarketSort()
  readonly tabs = new TabController()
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
    if (this.type === 'zones')
      askUntilAnswered(this, {
        about: () => Localized.language,
        ask: getAppModuleCms,
        take: (zones) => {
          this.marketModuleModelList = zones
        },
      })
    if (this.type === 'optional') renewFavourites(this)
  }
}
