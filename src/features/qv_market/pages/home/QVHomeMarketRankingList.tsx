import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { CommonStatusView } from 'qv_common/widgets/CommonStatusView'
import { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import { OfflineNote } from 'qv_trade_base/widgets/OfflineNote'
import { localized } from '../../assets/localized'
import { openMarketPage } from '../../openPages'
import { isLost } from '../../stores/prices'
import { QVHomeFuturesListPage } from './QVHomeFuturesListPage'
import { QVHomeMarketRankingItemWidget } from './QVHomeMarketRankingItemWidget'
import { type HomeTab, QVHomeMarketRankingListState } from './QVHomeMarketRankingListState'

const tabs: readonly [HomeTab, 'tab_ranking_favorites' | 'tab_ranking_hots'][] = [
  ['favorites', 'tab_ranking_favorites'],
  ['hot', 'tab_ranking_hots'],
]
/** As many as a phone shows at the start: each one more makes the first drawing slower. */
const unknown = Array.from({ length: 3 }, (_, index) => QVMarketPriceModel.of({ symbol: String(index) }))

interface Props {
  page: QVHomeMarketRankingListState
}

/** The block of markets on the home tab. */
export const QVHomeMarketRankingList = page(
  (_: object) => new QVHomeMarketRankingListState(),
  (page) => (
    <section className="relative bg-dark02 py-8">
      <Header page={page} />
      {page.rankingTab === 'rankingList' && <Tabs page={page} />}
      <div className="flex items-center gap-12 px-16 py-4 text-12 text-dark06">
        <span className="flex-1">{localized('tab_ranking_title_market')}</span>
        <span>{localized('tab_ranking_title_last_price')}</span>
        <span className="min-w-80 text-right">{localized('tab_ranking_title_turnover_24h_rise_rate')}</span>
      </div>
      {page.rankingTab === 'rankingList' ? <Rows page={page} /> : <QVHomeFuturesListPage />}
    </section>
  ),
)

const Header = observer(({ page }: Props) => {
  const title = (text: string, isChosen: boolean, onTap: () => void) => (
    <button
      key={text}
      type="button"
      aria-pressed={isChosen}
      className={`h-44 ${isChosen ? 'text-20 text-white01' : 'text-18 text-gray02'}`}
      onClick={onTap}
    >
      {text}
    </button>
  )
  const choose = (tab: typeof page.rankingTab) => () => {
    page.rankingTab = tab
  }
  return (
    <header className="flex items-baseline gap-16 px-16 font-medium">
      {title(localized('futures'), page.rankingTab === 'rankingFutures', choose('rankingFutures'))}
      {title(localized('ranking_list'), page.rankingTab === 'rankingList', choose('rankingList'))}
      {title(localized('ranking_title'), false, () => void openMarketPage())}
    </header>
  )
})

const Tabs = observer(({ page }: Props) => (
  <div className="flex gap-8 px-16 py-4 font-medium text-14">
    {tabs.map(([tab, title]) => (
      <button
        key={tab}
        type="button"
        aria-pressed={tab === page.homeTab}
        className={`h-32 rounded-2 px-8 ${tab === page.homeTab ? 'bg-dark04 text-white01' : 'text-gray02'}`}
        onClick={() => page.chooseTab(tab)}
      >
        {localized(title)}
      </button>
    ))}
  </div>
))

const Rows = observer(({ page }: Props) => {
  const { rows = unknown, homeTab } = page
  if (!rows.length) return <CommonStatusView status="noData" text={localized('optional_state_null_data')} />
  return (
    <>
      {rows.map((row, index) => (
        <QVHomeMarketRankingItemWidget key={row.symbol} priceModel={row} index={index} tab={homeTab} />
      ))}
      {/* The rest of the usual ten keeps its place. */}
      {rows === unknown && <div className="h-392" />}
      <OfflineNote isOffline={isLost(rows)} />
    </>
  )
})
