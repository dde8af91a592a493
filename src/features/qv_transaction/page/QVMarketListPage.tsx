import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { every } from 'platform/timer'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonStatusView, LoadingView } from 'qv_common/widgets/CommonStatusView'
import type { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import { type QVTickerDataModel, rise } from 'qv_trade_base/model/QVTickerDataModel'
import { VList } from 'virtua'
import { requestTickerData, requestTickers } from '../common/RemoteService'

type Rows = readonly QVMarketPriceModel[]
type Tickers = ReadonlyMap<string, QVTickerDataModel>

/** The markets of a list. */
export interface MarketSource {
  /** Nothing until they are known. */
  rows: () => Rows | undefined
  /** They are all the markets of this area. */
  area?: string
  /** Runs whenever the list comes into view. */
  load?: () => Promise<void>
}

export class QVMarketListPageState extends PageState {
  /** By their symbols, and as they were one refresh before. */
  tickers: Tickers = new Map()
  before: Tickers = new Map()

  constructor(private readonly source: MarketSource) {
    super()
  }

  get rows(): Rows | undefined {
    return this.source.rows()
  }

  override initState(): void {
    this.whileVisible(
      () => [],
      () => void this.source.load?.(),
    )
    // Reading hundreds of prices would hold up the panel while it slides in.
    this.whileVisible(
      () => [this.rows, this.wasFullyVisible],
      (rows, isReady) => (rows?.length && isReady ? every(3000, () => this.requestTickerData(rows)) : undefined),
    )
  }

  private async requestTickerData(rows: Rows): Promise<void> {
    const { area } = this.source
    const symbols = rows.map(({ symbol }) => symbol)
    const tickers = await (area === undefined ? requestTickerData({ symbols }) : requestTickers(area))
    this.before = this.tickers
    if (tickers) this.tickers = new Map([...this.tickers, ...tickers.map((one) => [one.symbol, one] as const)])
  }

  /** The colour of what the price has done since the refresh before. */
  colourOf({ symbol }: QVMarketPriceModel): string {
    const [now, before] = [this.tickers.get(symbol)?.last, this.before.get(symbol)?.last]
    if (now === undefined || before === undefined || now === before) return 'text-white02'
    if (StringUtil.greaterThanDecStr(now, before)) return 'text-up'
    return StringUtil.greaterThanDecStr(before, now) ? 'text-down' : 'text-white02'
  }
}

interface Props {
  source: MarketSource
  onChoice: (row: QVMarketPriceModel) => void
}

/** One list of the market picker, with live prices. */
export const QVMarketListPage = page(
  ({ source }: Props) => new QVMarketListPageState(source),
  (page, { source, onChoice }) => {
    // What the device keeps is there at once: a busy sign would only flash.
    if (!page.rows) return source.load && <LoadingView />
    if (!page.rows.length) return <CommonStatusView status="noData" />
    return (
      <VList className="h-full" data={page.rows} itemSize={50}>
        {(row, index) => <MarketRow key={row.symbol + index} page={page} row={row} onChoice={onChoice} />}
      </VList>
    )
  },
)

interface RowProps extends Pick<Props, 'onChoice'> {
  page: QVMarketListPageState
  row: QVMarketPriceModel
}

const MarketRow = observer(({ page, row, onChoice }: RowProps) => {
  const { last = '--', riseRate } = page.tickers.get(row.symbol) ?? {}
  const { colour, text } = rise(riseRate)
  return (
    <button
      type="button"
      className="flex h-50 w-full items-center gap-8 px-16 active:bg-dark03"
      onClick={() => onChoice({ ...row, currentPrice: last })}
    >
      <span className="min-w-0 truncate text-12 text-gray02">
        <b className="font-medium text-16 text-white02">{row.currencyName}</b>/{row.exchangeName}
      </span>
      <span className="ml-auto shrink-0 text-right text-12">
        <span className={`block text-14 ${page.colourOf(row)}`}>{last}</span>
        <span className={colour}>{text === '--' ? '--%' : text}</span>
      </span>
    </button>
  )
})
