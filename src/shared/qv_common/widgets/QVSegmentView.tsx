import { observer } from 'mobx-react-lite'
import { CommonAutoSizeText } from './CommonAutoSizeText'
import type { TabController } from './TabController'

interface Props {
  tabs: TabController
  /** Two labels or more. */
  data: readonly string[]
  className?: string
}

/** A few tabs in one box, with a raised slider under the chosen one. */
export const QVSegmentView = observer(({ tabs, data, className = '' }: Props) => (
  <div
    role="tablist"
    className={`relative flex shrink-0 overflow-clip rounded-4 border border-dark05 bg-dark01 default:h-40 default:w-200 ${className}`}
  >
    <span
      className="absolute inset-y-0 left-0 p-2 transition-transform duration-250"
      style={{ width: `${100 / data.length}%`, transform: `translateX(${100 * tabs.index}%)` }}
    >
      <span className="block h-full rounded-2 bg-dark04 shadow-sm" />
    </span>
    {data.map((label, index) => (
      <button
        key={label}
        type="button"
        role="tab"
        aria-selected={index === tabs.index}
        className={`relative min-w-0 flex-1 px-6 text-14 transition-colors duration-250 ${index === tabs.index ? 'text-white01' : 'text-gray02'}`}
        onClick={() => tabs.select(index)}
      >
        <CommonAutoSizeText minFontSize={10}>{label}</CommonAutoSizeText>
      </button>
    ))}
  </div>
))
