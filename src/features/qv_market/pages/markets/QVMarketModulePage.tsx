import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { signedIn } from 'qv_common/utils/signedIn'
import { LoadingView } from 'qv_common/widgets/CommonStatusView'
import { CommonTabBarView } from 'qv_common/widgets/CommonTabBarView'
import { QVCommonTabBar } from 'qv_common/widgets/QVCommonTabBar'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { openOptionalEditPage } from '../../openPages'
import type { MarketArea, PageType } from '../../stores/areas'
import { QVMarketModulePageState } from './QVMarketModulePageState'
import { QVMarketSinglePage } from './QVMarketSinglePage'
import { QVMarketSortControlItemWidget, QVMarketSortZonesControlItemWidget } from './QVMarketSortControlItemWidget'

const Edit = images['icon_market_edit_optional.png']

const titleOf = (page: PageType, { name, type }: MarketArea) => {
  if (page === 'optional') return localized(type)
  return page === 'futures' ? localized('futures_title', { $area: name }) : name
}

/** The lists of one kind: favourites, spot markets, contracts or zones. */
export const QVMarketModulePage = page(
  ({ type }: { type: PageType }) => new QVMarketModulePageState(type),
  (page) => {
    const { type, areas, tabs, sort, session } = page
    if (!areas.length) return <LoadingView />
    return (
      <div className="flex h-full flex-col">
        <div className="flex shrink-0 items-center">
          <QVCommonTabBar tabs={tabs} data={areas.map((area) => titleOf(type, area))} type="wrap" className="flex-1" />
          {type === 'optional' && <EditButton page={page} />}
        </div>
        {type === 'zones' ? (
          <QVMarketSortZonesControlItemWidget sort={sort} />
        ) : (
          (type !== 'optional' || session.isLogin) && <QVMarketSortControlItemWidget sort={sort} />
        )}
        <CommonTabBarView tabs={tabs}>
          {areas.map(({ name }) => (
            <QVMarketSinglePage key={name} module={page} name={name} />
          ))}
        </CommonTabBarView>
      </div>
    )
  },
)

const EditButton = observer(({ page: { areas, tabs } }: { page: QVMarketModulePageState }) => (
  <button
    type="button"
    aria-label={localized('optional_page_title')}
    className="grid h-40 w-48 shrink-0 place-items-center text-gray02"
    onClick={signedIn(() => openOptionalEditPage({ tradeType: areas[tabs.index]?.type }))}
  >
    <Edit className="size-16" />
  </button>
))
