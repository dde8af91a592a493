import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { images } from '../../../assets/images'
import { localized } from '../../../assets/localized'
import { KLineIntervalsDefaultConfig, type QVKLineDateType, QVKLineType } from '../../../model/QVKLineType'
import { IntervalTab } from '../Intervals'
import type { KLineChoice } from '../KLineChoice'

const Down = images['icon_arrow_down.png']

interface Props {
  choice: KLineChoice
}

/** All intervals by their units. */
export const IntervalGroups = observer(({ choice }: Props) => (
  <div role="tablist" aria-label={localized('时间周期')} className="relative flex h-44 shrink-0 border-dark04 border-t">
    <Single type={QVKLineType.of(1, 'line')} choice={choice} />
    <Group unit="min" name={localized('分钟')} choice={choice} />
    <Group unit="hour" name={localized('小时')} choice={choice} />
    <Group unit="day" name={localized('日线')} choice={choice} />
    <Single type={QVKLineType.of(1, 'week')} choice={choice} />
  </div>
))

const Single = observer(({ type, choice }: Props & { type: QVKLineType }) => (
  <IntervalTab
    isChosen={QVKLineType.equal(type, choice.type)}
    className="flex-1"
    onTap={() => choice.changeKLineType(type)}
  >
    {QVKLineType.fullText(type)}
  </IntervalTab>
))

interface GroupProps extends Props {
  unit: QVKLineDateType
  name: string
}

/** Opens its intervals above itself. */
const Group = observer(function Group({ unit, name, choice }: GroupProps) {
  const [isOpen, setOpen] = useState(false)
  const isChosen = choice.type.type === unit
  const types = KLineIntervalsDefaultConfig.supportConfig().filter(({ type }) => type === unit)
  return (
    <div className="relative flex-1">
      {isOpen && (
        <>
          {/* A tap beside the menu closes it. */}
          <button
            type="button"
            tabIndex={-1}
            aria-hidden
            className="fixed inset-0 z-1"
            onClick={() => setOpen(false)}
          />
          <div className="absolute bottom-full left-10 z-2 flex w-100 flex-col rounded-4 bg-dark03 shadow-lg">
            {types.map((type) => (
              <button
                key={type.value}
                type="button"
                className={`h-44 font-medium text-14 ${QVKLineType.equal(type, choice.type) ? 'text-main' : 'text-gray02'}`}
                onClick={() => {
                  choice.changeKLineType(type)
                  setOpen(false)
                }}
              >
                {QVKLineType.text(type)}
              </button>
            ))}
          </div>
        </>
      )}
      <IntervalTab isChosen={isChosen} className="w-full" onTap={() => setOpen(true)}>
        {isChosen ? QVKLineType.text(choice.type) : name}
        <Down className="size-12" />
      </IntervalTab>
    </div>
  )
})
