import { reaction } from 'mobx'
import { PageState, page } from 'platform/PageState'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { CommonSearchButton } from 'qv_common/widgets/CommonSearchTextField'
import { CommonTabsPage } from 'qv_common/widgets/CommonTabsPage'
import { TabController } from 'qv_common/widgets/TabController'
import { localized } from '../../assets/localized'
import { openSearchMarketPage } from '../../openPages'
import { type PageType, pageTypes } from '../../stores/areas'
import { QVMarketModulePage } from './QVMarketModulePage'

const pageTypeKey = 'qvMarketPageType'

class QVMarketPageState extends PageState {
  /** The page opens on the kind that was looked at last. */
  readonly tabs: TabController

  constructor() {
    super()
    const kept = pageTypes.indexOf(defaultQVCacheManager.getData<PageType>(pageTypeKey, 'spot'))
    this.tabs = new TabController(kept === -1 ? pageTypes.indexOf('spot') : kept)
  }

  override initState(): void {
    this.own(
      reaction(
        () => pageTypes[this.tabs.index],
        (type) => defaultQVCacheManager.saveData(pageTypeKey, type),
      ),
    )
  }
}

/** All markets: favourites, spot, contracts and zones. */
export const QVMarketPage = page(
  () => new QVMarketPageState(),
  ({ tabs }) => (
    <CommonTabsPage
      tabs={tabs}
      data={pageTypes.map((type) => ({
        name: type,
        title: localized(type),
        page: <QVMarketModulePage type={type} />,
      }))}
      title={localized('ranking_title')}
      fixed
      centerTitle={false}
      titleView={
        <div className="pr-16">
          <CommonSearchButton
            hintText={localized('market_search_hint')}
            onPressed={() => void openSearchMarketPage()}
          />
        </div>
      }
    />
  ),
)
