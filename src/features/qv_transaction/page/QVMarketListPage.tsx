import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { untilDone } from 'platform/timer'
import { CommonStatusView, LoadingView } from 'qv_common/widgets/CommonStatusView'
import { RowList } from 'qv_common/widgets/RowList'
import { priceColour } from 'qv_trade_base/common/MarketPrices'
import { spotPrices } from 'qv_trade_base/common/spotPrices'
import type { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import { rise } from 'qv_trade_base/model/QVTickerDataModel'

type Rows = readonly QVMarketPriceModel[]

/** The markets of a list. */
export interface MarketSource {
  /** Nothing until they are known. */
  rows: () => Rows | undefined
  /** They are all the markets of this area. */
  area?: string
  /** Renews the list whenever it comes into view, again until it has worked. */
  load?: () => Promise<boolean>
}

export class QVMarketListPageState extends PageState {
  constructor(private readonly source: MarketSource) {
    super()
  }

  get rows(): Rows | undefined {
    return this.source.rows()
  }

  override initState(): void {
    this.whileVisible(
      () => [],
      () => this.source.load && untilDone(5000, this.source.load),
    )
    // Reading hundreds of prices would hold up the panel while it slides in.
    this.whileVisible(
      () => [this.rows, this.wasFullyVisible],
      (rows, isReady) => {
        if (!rows?.length || !isReady) return
        return spotPrices().follow({ symbols: rows.map(({ symbol }) => symbol), area: this.source.area })
      },
    )
  }
}

interface Props {
  source: MarketSource
  /** In place of the general text for an empty list. */
  emptyText?: string
  onChoice: (row: QVMarketPriceModel) => void
}

/** One list of the market picker, with live prices. */
export const QVMarketListPage = page(
  ({ source }: Props) => new QVMarketListPageState(source),
  (page, { source, emptyText, onChoice }) => {
    // What the device keeps is there at once: a busy sign would only flash.
    if (!page.rows) return source.load && <LoadingView />
    if (!page.rows.length) return <CommonStatusView status="noData" text={emptyText} />
    return (
      <RowList className="h-full" data={page.rows} rowHeight={50}>
        {(row, index) => <MarketRow key={row.symbol + index} row={row} onChoice={onChoice} />}
      </RowList>
    )
  },
)

interface RowProps extends Pick<Props, 'onChoice'> {
  row: QVMarketPriceModel
}

const MarketRow = observer(({ row, onChoice }: RowProps) => {
  const price = spotPrices().of(row.symbol)
  const { colour, text } = rise(price.riseRate)
  return (
    <button
      type="button"
      className="flex h-50 w-full items-center gap-8 px-16 active:bg-dark03"
      onClick={() => onChoice({ ...row, currentPrice: price.last })}
    >
      <span className="min-w-0 truncate text-12 text-gray02">
        <b className="font-medium text-16 text-white02">{row.currencyName}</b>/{row.exchangeName}
      </span>
      <span className="ml-auto shrink-0 text-right text-12">
        <span className={`block text-14 ${priceColour(price)}`}>{price.last}</span>
        <span className={colour}>{text === '--' ? '--%' : text}</span>
      </span>
    </button>
  )
})
