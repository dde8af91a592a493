import { observer } from 'mobx-react-lite'
import { useContext, useRef } from 'react'
import type { TabController } from './TabController'
import { moveByKeys, TabAround, titleProps, useTitles } from './tabStrip'

interface Props {
  tabs: TabController
  /** Two labels or more. */
  data: readonly string[]
  className?: string
}

/** A few tabs in one box, with a raised slider under the chosen one. */
export const QVSegmentView = observer(function QVSegmentView({ tabs, data, className = '' }: Props) {
  const around = useContext(TabAround)
  const strip = useRef<HTMLDivElement>(null)
  useTitles(strip, tabs, data)
  return (
    <div
      ref={strip}
      role="tablist"
      aria-labelledby={around}
      className={`relative flex shrink-0 overflow-clip rounded-4 border border-dark05 bg-dark01 text-14 default:h-40 default:w-200 ${className}`}
      onKeyDown={moveByKeys(tabs)}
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
          {...titleProps(tabs, index)}
          className={`relative min-w-0 flex-1 px-6 transition-colors duration-250 ${index === tabs.index ? 'text-white01' : 'text-gray02'}`}
        >
          <span className="block truncate">{label}</span>
        </button>
      ))}
    </div>
  )
})
