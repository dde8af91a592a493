import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { listOf, number, record } from 'platform/read'
import { every } from 'platform/timer'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { General } from 'qv_common/network/General'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { soon } from 'qv_network/QVNetwork'
import type { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import { fiatPrice } from 'qv_trade_base/utils/fiatPrice'
import { useId } from 'react'
import { openKLinePage } from '../../actions/openKLinePage'
import { priceOf, shownPrice } from '../../stores/prices'

interface Props {
  row: QVMarketPriceModel
}

type Bars = readonly (readonly number[])[]
const bars = listOf(listOf(number))
const reply = record({ chartData: bars })

class QVHomeSimpleMarketState extends PageState {
  /** The newest first. */
  private chartData: Bars

  constructor(private readonly row: QVMarketPriceModel) {
    super()
    this.chartData = this.readChartDataFromCache()
  }

  /** The closing prices of the last 24 hours, the oldest first. */
  get closes(): readonly number[] {
    return this.chartData.flatMap((bar) => bar[4] ?? []).reverse()
  }

  override initState(): void {
    this.own(every(300_000, () => this.requestKLineData()))
  }

  private get key(): string {
    return `chartDataCacheList${this.row.currencyName}${this.row.exchangeName}`
  }

  private async requestKLineData(): Promise<void> {
    const { currencyName: currencyType, exchangeName: exchangeType } = this.row
    const params = { currencyType, exchangeType, step: '3600', size: '24' }
    const found = await General.ask('trans', 'indexMarketChart', params, reply, soon)
    if (!found?.chartData.length) return
    this.chartData = found.chartData
    const written = found.chartData.map((bar) => `[${bar.join(', ')}]`)
    defaultQVCacheManager.saveListData(this.key, written)
  }

  private readChartDataFromCache(): Bars {
    try {
      return bars(defaultQVCacheManager.getListData(this.key).map((bar) => JSON.parse(bar)))
    } catch {
      return []
    }
  }
}

/** A spot market as a small card. */
export const QVHomeSimpleMarket = page(
  ({ row }: Props) => new QVHomeSimpleMarketState(row),
  ({ closes }, { row }) => {
    const price = priceOf(row)
    const colour = StringUtil.isRise(price.riseRate) === false ? 'text-down' : 'text-up'
    return (
      <button
        type="button"
        className="w-111 pb-6 text-left font-medium text-12 text-gray02"
        onClick={() => openKLinePage(row)}
      >
        <span className="block truncate">
          {row.currencyName}/{row.exchangeName}{' '}
          <span className={colour}>{StringUtil.formatRiseRate(price.riseRate)}</span>
        </span>
        <span className={`block text-20 ${colour}`}>{shownPrice(row, price)}</span>
        {fiatPrice(price)}
        <MiniChart values={closes} />
      </button>
    )
  },
)

const [width, height] = [80, 17]

const MiniChart = observer(function MiniChart({ values }: { values: readonly number[] }) {
  const id = useId()
  const [low, high] = [Math.min(...values), Math.max(...values)]
  const points = values.map((value, index) => {
    const [x, y] = [index / (values.length - 1 || 1), (high - value) / (high - low || 1)]
    return `${x * width},${1 + y * (height - 2)}`
  })
  return (
    <svg viewBox={`0 0 ${width} ${height}`} className="mt-2 h-17 w-80 text-red" aria-hidden="true">
      <linearGradient id={id} x2="0" y2="1">
        <stop stopColor="currentColor" stopOpacity="0.4" />
        <stop offset="1" stopColor="currentColor" stopOpacity="0" />
      </linearGradient>
      {points.length > 1 && (
        <>
          <polygon points={`0,${height} ${points.join(' ')} ${width},${height}`} fill={`url(#${id})`} />
          <polyline points={points.join(' ')} fill="none" stroke="currentColor" strokeLinecap="round" />
        </>
      )}
    </svg>
  )
})
