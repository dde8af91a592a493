import { observer } from 'mobx-react-lite'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { images } from '../assets/images'
import { tradeLocalized } from '../common/tradeLocalized'
import type { QVHandicapViewStyle } from './handicap'

const Down = images['icon_arrow_down.png']

interface Props {
  marketDepth: readonly string[]
  selectedDepth: string
  marketDepthOnChange: (step: string) => void
  style: QVHandicapViewStyle
  setStyle: (style: QVHandicapViewStyle) => void
}

// A finger needs more height than the buttons show; what lies above them are prices to tap.
const look =
  'relative flex h-24 items-center rounded-3 bg-dark03 after:absolute after:inset-x-0 after:-top-4 after:-bottom-12'

/** At the foot of an order book: the step by which prices are merged, and the sides shown. */
export const HandicapControls = observer((props: Props) => {
  const { marketDepth, selectedDepth, marketDepthOnChange, style, setStyle } = props
  const chooseDepth = async () => {
    const items = marketDepth.map((step) => ({ identify: step, text: step }))
    const step = await QVActionDialog.show(items, selectedDepth)
    if (step !== undefined && step !== selectedDepth) marketDepthOnChange(step)
  }
  const chooseStyle = async () => {
    const items = [
      { identify: 'all', text: tradeLocalized('默认') },
      { identify: 'buy', text: tradeLocalized('展示买单') },
      { identify: 'sell', text: tradeLocalized('展示卖单') },
    ] as const
    setStyle((await QVActionDialog.show<QVHandicapViewStyle>(items, style)) ?? style)
  }
  const Icon = images[`icon_handicap_${style}.png`]
  return (
    <div className="mt-auto flex gap-10 pt-8">
      {marketDepth.length > 0 && (
        <button
          type="button"
          aria-label={`${tradeLocalized('合并深度')} ${selectedDepth}`}
          className={`${look} grow justify-between px-5 text-10 text-gray02`}
          onClick={chooseDepth}
        >
          {selectedDepth || '--'}
          <Down className="size-16" />
        </button>
      )}
      <button
        type="button"
        aria-label={tradeLocalized('盘口显示')}
        className={`${look} ml-auto w-30 justify-center text-gray02`}
        onClick={chooseStyle}
      >
        <Icon className="size-16" />
      </button>
    </div>
  )
})
