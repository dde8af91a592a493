import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { untilDone } from 'platform/timer'
import { CommonSearchTextField } from 'qv_common/widgets/CommonSearchTextField'
import { CommonStatusView, LoadingView } from 'qv_common/widgets/CommonStatusView'
import { CommonTabBarView } from 'qv_common/widgets/CommonTabBarView'
import { QVCommonTabBar } from 'qv_common/widgets/QVCommonTabBar'
import { RowList } from 'qv_common/widgets/RowList'
import { TabController } from 'qv_common/widgets/TabController'
import { TextController } from 'qv_common/widgets/TextController'
import { type MarketPrices, priceColour } from '../common/MarketPrices'
import { rise } from '../model/QVTickerDataModel'

export interface PickerMarket {
  symbol: string
  currency: string
  exchange: string
  /** Under the name, and beside it. */
  note?: string
  tag?: string
}

type Rows = readonly PickerMarket[] | undefined

/** What a market family offers to choose from. */
export interface MarketChoice {
  title: string
  searchHint: string
  /** The tabs. Rows are nothing until they are known. */
  lists: readonly { title: string; rows: () => Rows }[]
  /** The tab that is open first. */
  first: number
  search: (word: string) => Rows
  /** Renews the lists, again until it has worked. */
  load?: () => Promise<boolean>
  /** The live prices of the family, and the area to which all markets belong. */
  prices: MarketPrices
  area?: string
}

class MarketPickerState extends PageState {
  readonly controller = new TextController()
  readonly tabs: TabController

  constructor(readonly choice: MarketChoice) {
    super()
    this.tabs = new TabController(choice.first)
  }

  override initState(): void {
    const { prices, area, lists, load } = this.choice
    this.whileVisible(
      () => [],
      () => load && untilDone(5000, load),
    )
    // Reading hundreds of prices would hold up the panel while it slides in.
    this.whileVisible(
      () => [lists[this.tabs.index]?.rows(), this.wasFullyVisible],
      (rows, isReady) =>
        rows?.length && isReady ? prices.follow({ symbols: rows.map(({ symbol }) => symbol), area }) : undefined,
    )
  }
}

interface Props {
  choice: MarketChoice
  onChoice: (market: PickerMarket) => void
}

/** Picks a market from lists or by its name, in a panel at the left edge. */
export const MarketPicker = page(
  ({ choice }: Props) => new MarketPickerState(choice),
  (page, { choice, onChoice }) => {
    const { controller, tabs } = page
    const list = (rows: Rows) => <MarketRows page={page} rows={rows} onChoice={onChoice} />
    return (
      <div className="flex h-full w-321 flex-col overflow-hidden rounded-r-24 bg-dark02 pt-[env(safe-area-inset-top)] text-white02">
        <h1 className="px-16 pt-20 pb-8 font-medium text-18 text-white01">{choice.title}</h1>
        <CommonSearchTextField controller={controller} placeholder={choice.searchHint} className="shrink-0 px-16" />
        {controller.text ? (
          <div className="min-h-0 flex-1 pt-8">{list(choice.search(controller.text))}</div>
        ) : (
          <>
            <QVCommonTabBar tabs={tabs} data={choice.lists.map(({ title }) => title)} className="shrink-0 px-6" />
            <CommonTabBarView tabs={tabs}>
              {choice.lists.map(({ title, rows }) => (
                <Tab key={title} page={page} rows={rows} onChoice={onChoice} />
              ))}
            </CommonTabBarView>
          </>
        )}
      </div>
    )
  },
)

interface ListProps extends Pick<Props, 'onChoice'> {
  page: MarketPickerState
}

const Tab = observer(({ rows, ...list }: ListProps & { rows: () => Rows }) => <MarketRows {...list} rows={rows()} />)

const MarketRows = observer(({ page, rows, onChoice }: ListProps & { rows: Rows }) => {
  if (!rows) return <LoadingView />
  if (!rows.length) return <CommonStatusView status="noData" />
  return (
    <RowList className="h-full" data={rows} rowHeight={56}>
      {(market, index) => <MarketRow key={market.symbol + index} page={page} market={market} onChoice={onChoice} />}
    </RowList>
  )
})

const MarketRow = observer(({ page, market, onChoice }: ListProps & { market: PickerMarket }) => {
  const { symbol, currency, exchange, note, tag } = market
  return (
    <button
      type="button"
      className="flex h-56 w-full items-center gap-8 px-16 text-left active:bg-dark03"
      onClick={() => onChoice(market)}
    >
      <span className="min-w-0 text-12 text-gray02">
        <span className="flex items-center gap-6">
          <span className="truncate">
            <b className="font-medium text-16 text-white02">{currency}</b>/{exchange}
          </span>
          {tag && <span className="shrink-0 rounded-3 bg-dark04 px-4 py-2 text-10 text-main">{tag}</span>}
        </span>
        {note && <span className="block">{note}</span>}
      </span>
      <Price page={page} symbol={symbol} />
    </button>
  )
})

const Price = observer(({ page, symbol }: { page: MarketPickerState; symbol: string }) => {
  const price = page.choice.prices.of(symbol)
  const { colour, text } = rise(price.riseRate)
  return (
    <span className="ml-auto shrink-0 text-right text-12">
      <span className={`block text-14 ${priceColour(price, 'text-white02')}`}>{price.last}</span>
      <span className={colour}>{text === '--' ? '--%' : text}</span>
    </span>
  )
})
