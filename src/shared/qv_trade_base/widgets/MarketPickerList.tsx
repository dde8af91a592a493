import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { untilDone } from 'platform/timer'
import { LoadedView } from 'qv_common/widgets/CommonStateView'
import { CommonStatusView, LoadingView } from 'qv_common/widgets/CommonStatusView'
import { RowList } from 'qv_common/widgets/RowList'
import { type MarketPrices, priceColour } from '../common/MarketPrices'
import { rise } from '../model/QVTickerDataModel'
import type { MarketChoice, MarketList, PickerMarket } from './MarketChoice'

interface Props {
  choice: MarketChoice
  list: MarketList
  /** In place of the general text for an empty list. */
  emptyText?: string
}

export class MarketPickerListState extends PageState {
  constructor(private readonly props: Props) {
    super()
  }

  override initState(): void {
    const { choice, list } = this.props
    this.whileVisible(
      () => [],
      () => list.load && untilDone(5000, list.load),
    )
    // Reading hundreds of prices would hold up the panel while it slides in.
    this.whileVisible(
      () => [list.rows(), this.wasFullyVisible],
      (rows, isReady) => {
        if (!rows?.length || !isReady) return
        return choice.prices?.follow({ symbols: rows.map(({ symbol }) => symbol), area: list.area })
      },
    )
  }
}

/** One list of the market picker, with live prices. */
export const MarketPickerList = page(
  (props: Props) => new MarketPickerListState(props),
  (_, { choice, list, emptyText }) => {
    const rows = list.rows()
    if (!rows && choice.asked) return <LoadedView of={choice.asked}>{() => undefined}</LoadedView>
    // What the device keeps is there at once: a busy sign would only flash.
    if (!rows) return list.load && <LoadingView />
    if (!rows.length) return <CommonStatusView status="noData" text={emptyText} />
    return (
      <RowList className="h-full" data={rows} rowHeight={rows.some(({ note }) => note) ? 56 : 50}>
        {(market, index) => <MarketRow key={market.symbol + index} choice={choice} market={market} />}
      </RowList>
    )
  },
)

const MarketRow = observer(({ choice, market }: { choice: MarketChoice; market: PickerMarket }) => {
  const { symbol, currencyName, exchangeName, note, tag } = market
  return (
    <button
      type="button"
      className={`flex w-full items-center gap-8 px-16 text-left active:bg-dark03 ${note ? 'h-56' : 'h-50'}`}
      onClick={() => choice.choose(market)}
    >
      <span className="min-w-0 text-12 text-gray02">
        <span className="flex items-center gap-6">
          <span className="truncate">
            <b className="font-medium text-16 text-white02">{currencyName}</b>/{exchangeName}
          </span>
          {tag && <span className="shrink-0 rounded-3 bg-dark04 px-4 py-2 text-10 text-main">{tag}</span>}
        </span>
        {note && <span className="block">{note}</span>}
      </span>
      {choice.prices && <Price prices={choice.prices} symbol={symbol} />}
    </button>
  )
})

const Price = observer(({ prices, symbol }: { prices: MarketPrices; symbol: string }) => {
  const price = prices.of(symbol)
  const { colour, text } = rise(price.riseRate)
  return (
    <span className="ml-auto shrink-0 text-right text-12">
      <span className={`block text-14 ${priceColour(price)}`}>{price.last}</span>
      <span className={colour}>{text}</span>
    </span>
  )
})
