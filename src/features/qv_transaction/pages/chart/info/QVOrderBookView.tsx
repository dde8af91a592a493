import { reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { WhileSeen } from 'platform/WhileSeen'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { Live } from 'qv_common/websocket/Live'
import type { KLineSource } from 'qv_trade_base/kline/KLineSource'
import type { QVDepthModel, QVHandicapItemModel } from 'qv_trade_base/model/QVDepthModel'
import { type HandicapRow, prepareData } from 'qv_trade_base/widgets/handicap'
import { images } from '../../../assets/images'
import { localized } from '../../../assets/localized'
import { cacheName } from '../KLineMarket'
import { storeBook, storedBook } from './storedBook'

const mostLevels = 25

export class QVOrderBookViewState extends PageState {
  /** The step by which prices are merged; '' for a market without any. */
  step: string
  private live: Live<QVDepthModel>

  constructor(readonly source: KLineSource) {
    super()
    this.step = source.marketDepth[0] ?? ''
    this.live = new Live(source.book(this.step))
  }

  /** While none can be had, the last one that was seen here. */
  get book(): QVDepthModel | undefined {
    const { value, isLost } = this.live
    return value ?? (isLost ? storedBook(cacheName(this.source)) : undefined)
  }

  override initState(): void {
    // The market's steps may have come only now.
    this.own(
      reaction(
        () => this.source.marketDepth[0],
        (first) => first && !this.step && this.merge(first),
      ),
    )
    this.whileVisible(
      () => [this.live],
      (live) => {
        const end = live.follow()
        return () => {
          end()
          storeBook(cacheName(this.source), live.value)
        }
      },
    )
  }

  async gearOnTap(): Promise<void> {
    const items = this.source.marketDepth.map((step) => ({ identify: step, text: step }))
    const step = await QVActionDialog.show(items, this.step)
    if (step !== undefined && step !== this.step) this.merge(step)
  }

  merge(step: string): void {
    const { value } = this.live
    this.step = step
    this.live = new Live(this.source.book(step))
    this.live.value = value
  }
}

const Down = images['icon_arrow_down.png']

/** The order book: buyers on the left, sellers on the right. */
export const QVOrderBookView = page(
  ({ source }: { source: KLineSource }) => new QVOrderBookViewState(source),
  (page, { source }) => {
    const { buyData, sellData } = prepareData(page.book ?? { asks: [], bids: [] }, mostLevels)
    return (
      <div className="px-15 pt-11 pb-8 text-12 text-gray02">
        <div className="mb-8 grid h-20 grid-cols-2 items-center">
          <span>{localized('买')}</span>
          <span className="flex justify-between pl-5">
            {localized('卖')}
            {page.step && (
              <button
                type="button"
                aria-label={`${localized('合并深度')} ${page.step}`}
                className="relative flex h-20 min-w-64 items-center justify-between rounded-3 bg-dark03 px-5 text-10 after:absolute after:-inset-12"
                onClick={() => void page.gearOnTap()}
              >
                {page.step}
                <Down className="size-16" />
              </button>
            )}
          </span>
        </div>
        <div className="grid grid-cols-2 items-start">
          <Side rows={buyData} priceDecimal={source.priceDecimal} isBuy />
          <Side rows={sellData} priceDecimal={source.priceDecimal} />
        </div>
      </div>
    )
  },
)

/** So many rows are written together, if they are on the screen: most lie below it. */
const together = 5

interface SideProps {
  rows: readonly HandicapRow[]
  priceDecimal: number
  isBuy?: boolean
}

/** Prices stand in the middle, and the bars for all that is offered up to them grow from there. */
const Side = observer(({ rows, priceDecimal, isBuy = false }: SideProps) => {
  const shown = rows.flatMap(({ level, filled }) => (level ? { ...level, filled } : []))
  const [edge, way] = isBuy ? [100, -1] : [0, 1]
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset is for a form
    <div
      role="group"
      aria-label={localized(isBuy ? '买' : '卖')}
      className={`relative leading-20 ${isBuy ? 'text-up' : 'text-down'}`}
    >
      <svg
        viewBox={`0 0 100 ${shown.length}`}
        preserveAspectRatio="none"
        fill="currentColor"
        className="absolute size-full opacity-10"
        aria-hidden="true"
      >
        <path d={shown.map(({ filled }, at) => `M${edge} ${at}v1h${way * filled}v-1z`).join('')} />
      </svg>
      {Array.from({ length: Math.ceil(shown.length / together) }, (_, part) => {
        const levels = shown.slice(part * together, (part + 1) * together)
        return (
          <WhileSeen key={`${part} ${levels.length}`}>
            {() => <Levels levels={levels} priceDecimal={priceDecimal} isBuy={isBuy} />}
          </WhileSeen>
        )
      })}
    </div>
  )
})

interface LevelsProps extends Omit<SideProps, 'rows'> {
  levels: readonly QVHandicapItemModel[]
}

const Levels = observer(({ levels, priceDecimal, isBuy }: LevelsProps) => (
  <ul>
    {levels.map(({ price, amount }, at) => (
      <li key={at} className={`relative flex h-20 justify-between ${isBuy ? 'flex-row-reverse pr-5' : 'pl-5'}`}>
        <span>{StringUtil.withDecimal(String(price), priceDecimal)}</span>
        <span className="text-gray02">{StringUtil.formatUnit(String(amount), { decimal: 3 })}</span>
      </li>
    ))}
  </ul>
))
