import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { KLineIntervalsDefaultConfig, QVKLineType } from '../../model/QVKLineType'
import { openPreferencePage } from '../../openPages'
import { klinePreferences } from '../../stores/KLinePreferenceModel'
import { chooseInterval } from './chooseInterval'
import type { KLineChoice } from './KLineChoice'

const Settings = images['icon_kline_config.png']
const Down = images['icon_arrow_down.png']

/** The user's intervals as tabs, the others behind one more, the depth, and the settings of all charts. */
export const Intervals = observer(({ choice }: { choice: KLineChoice }) => {
  const { klineTypeList } = klinePreferences().current
  const others = KLineIntervalsDefaultConfig.supportConfig().filter(
    (type) => !klineTypeList.some((one) => QVKLineType.equal(one, type)),
  )
  const isChosen = (type: QVKLineType) => !choice.isDepthShown && QVKLineType.equal(type, choice.type)
  const isOther = others.some(isChosen)
  return (
    <div className="flex items-center border-dark04 border-b">
      <div
        role="tablist"
        aria-label={localized('时间周期')}
        className="flex min-w-0 flex-1 overflow-x-auto px-7 [scrollbar-width:none]"
      >
        {klineTypeList.map((type) => (
          <IntervalTab
            key={`${type.value}${type.type}`}
            isChosen={isChosen(type)}
            onTap={() => choice.changeKLineType(type)}
          >
            {QVKLineType.text(type)}
          </IntervalTab>
        ))}
        <IntervalTab
          isChosen={isOther}
          onTap={async (tab) => {
            const type = await chooseInterval(others, choice.type, tab)
            if (type) choice.changeKLineType(type)
          }}
        >
          {isOther ? QVKLineType.text(choice.type) : localized('kline.more')}
          <Down className="size-12" />
        </IntervalTab>
        <IntervalTab
          isChosen={choice.isDepthShown}
          onTap={() => {
            choice.isDepthShown = true
          }}
        >
          {localized('深度图')}
        </IntervalTab>
      </div>
      <i className="h-16 w-1 bg-dark04" />
      <button
        type="button"
        aria-label={localized('图表设置')}
        className="grid size-44 shrink-0 place-items-center text-gray02"
        onClick={() => void openPreferencePage()}
      >
        <Settings className="size-18" />
      </button>
    </div>
  )
})

interface TabProps {
  isChosen: boolean
  onTap: (tab: HTMLElement) => void
  className?: string
  children: ReactNode
}

/** An interval to choose. */
export const IntervalTab = observer(({ isChosen, onTap, className = 'px-7', children }: TabProps) => (
  <button
    type="button"
    role="tab"
    aria-selected={isChosen}
    className={`relative flex h-44 shrink-0 items-center justify-center gap-2 whitespace-nowrap text-13 ${className} ${isChosen ? 'text-white01' : 'text-gray02'}`}
    onClick={({ currentTarget }) => onTap(currentTarget)}
  >
    {children}
    {isChosen && <i className="absolute bottom-0 h-3 w-20 rounded-2 bg-main" />}
  </button>
))
