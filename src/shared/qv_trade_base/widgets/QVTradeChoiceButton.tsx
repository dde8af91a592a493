import { observer } from 'mobx-react-lite'
import { tradeLocalized } from '../common/tradeLocalized'

interface Props {
  isBuy: boolean
  /** Otherwise the halves read open and close. */
  isBuySellMode?: boolean
  onChange: (isBuy: boolean) => void
  className?: string
}

/** The switch of an order form between buying and selling. */
export const QVTradeChoiceButton = observer(({ isBuy, isBuySellMode = true, onChange, className = '' }: Props) => {
  const half = (buys: boolean, label: '买入' | '卖出' | '开仓' | '平仓', colour: string, shape: string) => {
    const isChosen = isBuy === buys
    return (
      <button
        type="button"
        aria-pressed={isChosen}
        className={`relative z-0 min-w-0 truncate px-4 font-medium text-14 after:absolute after:inset-x-0 after:-inset-y-4 ${isChosen ? 'text-label' : 'text-gray02'}`}
        onClick={() => onChange(buys)}
      >
        {isChosen && <i className={`absolute inset-0 -z-1 rounded-3 ${colour} ${shape}`} />}
        {tradeLocalized(label)}
      </button>
    )
  }
  // Neither opening nor closing a position says where the price should go.
  const [buy, sell] = isBuySellMode ? ['bg-up', 'bg-down'] : ['bg-main', 'bg-main']
  return (
    <div className={`grid grid-cols-2 rounded-3 bg-dark03 default:h-32 ${className}`}>
      {half(true, isBuySellMode ? '买入' : '开仓', buy, '[clip-path:polygon(0_0,100%_0,94%_100%,0_100%)]')}
      {half(false, isBuySellMode ? '卖出' : '平仓', sell, '[clip-path:polygon(6%_0,100%_0,100%_100%,0_100%)]')}
    </div>
  )
})
