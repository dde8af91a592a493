import { observer } from 'mobx-react-lite'
import { images } from '../assets/images'
import { tradeLocalized } from '../common/tradeLocalized'

const Records = images['icon_futures_record_list.png']

interface Props {
  /** How many orders stand, and how many wait for their price; nothing while that is not known. */
  limitCount: number | undefined
  planCount: number | undefined
  /** The current orders are chosen, not the plan orders. */
  isLimit: boolean
  onChange: (isLimit: boolean) => void
  recordListOnTap: () => void
}

/** The head of a trading page's order list. The page pins it. */
export const QVTradeEntrustHead = observer((props: Props) => {
  const { limitCount, planCount, isLimit, onChange, recordListOnTap } = props
  const title = (isLimitTitle: boolean, text: string, count?: number) => (
    <button
      type="button"
      aria-pressed={isLimit === isLimitTitle}
      className={`h-full min-w-0 truncate px-12 ${isLimit === isLimitTitle ? 'text-white02' : 'text-gray02'}`}
      onClick={() => onChange(isLimitTitle)}
    >
      {text}
      {count !== undefined && ` (${count})`}
    </button>
  )
  return (
    <div className="flex h-45 items-center justify-between bg-dark02 pl-15">
      <div className="flex h-35 min-w-225 items-center justify-center rounded-18 bg-dark01 font-medium text-14">
        {title(true, tradeLocalized('当前委托'), limitCount)}
        <i className="h-15 w-1 shrink-0 bg-dark05" />
        {title(false, tradeLocalized('计划委托'), planCount)}
      </div>
      <button
        type="button"
        aria-label={tradeLocalized('委托记录')}
        className="grid h-full w-46 shrink-0 place-items-center text-gray02"
        onClick={recordListOnTap}
      >
        <Records className="size-16" />
      </button>
    </div>
  )
})
