import { observer } from 'mobx-react-lite'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import type { ReactNode } from 'react'
import { localized } from '../../assets/localized'
import { changeKLinePreferences, klinePreferences } from '../../stores/KLinePreferenceModel'

/** How high the chart is. */
export const QVKLinePreferenceHeightPage = observer(() => {
  const { heightScale } = klinePreferences().current
  const percent = `${Math.round(100 * heightScale)}%`
  return (
    <CommonPage title={localized('图表高度')} useLargeTitle={false} centerTitle className="px-0">
      <div className="border-dark04 border-b px-16 pt-19 pb-16 text-12 text-gray02">
        <div className="grid grid-cols-3">
          <span>{localized('偏低')}</span>
          <span className="text-center">{localized('默认')}</span>
          <span className="text-right">{localized('偏高')}</span>
        </div>
        <input
          type="range"
          min={0.5}
          max={1.5}
          step={0.01}
          value={heightScale}
          aria-label={localized('图表高度')}
          aria-valuetext={percent}
          className="mt-8 block h-32 w-full touch-none"
          onChange={({ target }) => changeKLinePreferences({ heightScale: target.valueAsNumber })}
        />
        {/* Under the slider's knob, which is 16 pixels wide. */}
        <div className="px-8">
          <output className="block w-0 text-white02" style={{ marginLeft: `${100 * (heightScale - 0.5)}%` }}>
            <span className="block w-max -translate-x-1/2">{percent}</span>
          </output>
        </div>
      </div>
      <h2 className="flex h-44 items-center px-15 text-14">{localized('预览')}</h2>
      <div className="bg-dark01 text-dark04" aria-hidden="true">
        <Preview height={260 * heightScale}>
          {tops.map((top, place) => (
            <path
              key={place}
              d={`M${10 * place + 5} ${92 - top}V${112 - top}M${10 * place + 2} ${96 - top}h6v10h-6z`}
              stroke="currentColor"
            />
          ))}
        </Preview>
        <Preview height={60 * heightScale} className="border-dark04 border-t">
          {tops.map((top, place) => (
            <path key={place} d={`M${10 * place + 2} ${(top * 37) % 90}h6V100h-6z`} />
          ))}
        </Preview>
      </div>
    </CommonPage>
  )
})

const tops = [30, 34, 28, 40, 46, 42, 52, 58, 50, 62, 70, 66, 74, 68, 80, 76, 84, 78, 72, 82]

interface PreviewProps {
  height: number
  className?: string
  children: ReactNode
}

/** The outline of a chart, as wide as the screen. */
const Preview = observer(({ height, className = '', children }: PreviewProps) => (
  <svg
    aria-hidden="true"
    viewBox="0 0 200 100"
    preserveAspectRatio="none"
    fill="currentColor"
    className={`block w-full ${className}`}
    style={{ height: `calc(${height} * var(--spacing))` }}
  >
    {children}
  </svg>
))
