import { observer } from 'mobx-react-lite'
import { CommonSortWidget } from 'qv_common/widgets/CommonSortWidget'
import { localized } from '../../assets/localized'
import type { MarketSort, SortType } from '../../stores/sort'

const titles = {
  name: 'market_sort_coin_name_title',
  turnover: 'market_sort_turnover_title',
  price: 'market_sort_price_title',
  riseRate: 'market_sort_24h_rise_rate_title',
  vol: 'market_sort_market_volume_title',
} as const

const Column = observer(({ sort, type }: { sort: MarketSort; type: SortType }) => (
  <CommonSortWidget
    title={localized(titles[type])}
    state={sort.stateOf(type)}
    onChange={(state) => sort.change(type, state)}
    className="h-32 px-6"
  />
))

/** The columns of market lists. A tap on one sorts by it. */
export const QVMarketSortControlItemWidget = observer(({ sort }: { sort: MarketSort }) => (
  <header className="flex shrink-0 items-center px-10">
    <Column sort={sort} type="name" />
    <Column sort={sort} type="turnover" />
    <span className="flex-1" />
    <Column sort={sort} type="price" />
    <span className="ml-6 flex w-86 justify-end">
      <Column sort={sort} type="riseRate" />
    </span>
  </header>
))

export const QVMarketSortZonesControlItemWidget = observer(({ sort }: { sort: MarketSort }) => (
  <header className="flex shrink-0 items-center px-10 *:shrink-0">
    <span className="flex-1 px-6 text-12 text-dark06">{localized(titles.name)}</span>
    <Column sort={sort} type="price" />
    <Column sort={sort} type="riseRate" />
    <Column sort={sort} type="turnover" />
    <Column sort={sort} type="vol" />
  </header>
))
