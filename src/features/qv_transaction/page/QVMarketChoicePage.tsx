import { page } from 'platform/PageState'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { CommonSearchTextField } from 'qv_common/widgets/CommonSearchTextField'
import { CommonTabBarView } from 'qv_common/widgets/CommonTabBarView'
import { QVCommonTabBar } from 'qv_common/widgets/QVCommonTabBar'
import { type TransactionCategory, transactionCategoryText } from 'qv_trade_base/const/constant'
import type { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import { localized } from '../common/localized'
import { QVMarketChoicePageState } from './QVMarketChoicePageState'
import { QVMarketListPage } from './QVMarketListPage'

interface Props {
  category: TransactionCategory
  onChoice: (market: QVMarketPriceModel) => void
}

/** Picks a market by its area, from the favourites or by its name, in a panel at the left edge. */
export const QVMarketChoicePage = page(
  ({ category }: Props) => new QVMarketChoicePageState(category),
  (page, { category, onChoice }) => (
    <div className="flex h-full w-321 flex-col overflow-hidden rounded-r-24 bg-dark02 pt-[env(safe-area-inset-top)] pb-(--foot) text-white02">
      <h1 className="px-16 pt-20 pb-8 font-medium text-18 text-white01">{transactionCategoryText(category)}</h1>
      <CommonSearchTextField
        controller={page.searchInputController}
        placeholder={localized('搜索')}
        className="shrink-0 px-16"
      />
      {page.searchInputController.text ? (
        <div className="min-h-0 flex-1 pt-8">
          <QVMarketListPage source={page.searchSource} emptyText={commonLocalized('no_matches')} onChoice={onChoice} />
        </div>
      ) : (
        <>
          <QVCommonTabBar tabs={page.tabs} data={[localized('自选'), ...page.areas]} className="shrink-0 px-6" />
          <CommonTabBarView tabs={page.tabs}>
            <QVMarketListPage source={page.favouritesSource} onChoice={onChoice} />
            {page.areas.map((area) => (
              <QVMarketListPage key={area} source={page.areaSource(area)} onChoice={onChoice} />
            ))}
          </CommonTabBarView>
        </>
      )}
    </div>
  ),
)
