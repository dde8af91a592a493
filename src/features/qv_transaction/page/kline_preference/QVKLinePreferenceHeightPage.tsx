import { observer } from 'mobx-react-lite'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { localized } from '../../common/localized'
import { changeKLinePreferences, klinePreferences } from '../../model/KLinePreferenceModel'

/** How high the chart is. */
export const QVKLinePreferenceHeightPage = observer(() => {
  const { heightScale } = klinePreferences().current
  return (
    <main className="flex h-full flex-col bg-dark02 text-white02">
      <CommonAppBar title={localized('图表高度')} useLargeTitle={false} centerTitle />
      <div className="relative h-96 border-dark04 border-b px-16 pt-19 text-12 text-gray02">
        <div className="flex justify-between">
          <span>{localized('偏低')}</span>
          <span>{localized('默认')}</span>
          <span>{localized('偏高')}</span>
        </div>
        <input
          type="range"
          min={0.5}
          max={1.5}
          step={0.01}
          value={heightScale}
          aria-label={localized('图表高度')}
          aria-valuetext={`${Math.round(100 * heightScale)}%`}
          className="mt-12 h-24 w-full"
          onChange={({ target }) => changeKLinePreferences({ heightScale: Number(Number(target.value).toFixed(2)) })}
        />
        <output className="absolute right-16 bottom-6">{Math.round(100 * heightScale)}%</output>
      </div>
      <h2 className="flex h-44 items-center px-15 text-14">{localized('预览')}</h2>
      <Preview height={260 * heightScale} volume={60 * heightScale} />
    </main>
  )
})

const heights = [30, 34, 28, 40, 46, 42, 52, 58, 50, 62, 70, 66, 74, 68, 80, 76, 84, 78, 72, 82]

/** A chart's outline, with the volumes under it. */
const Preview = observer(({ height, volume }: { height: number; volume: number }) => (
  <div className="bg-dark01 text-dark04" aria-hidden="true">
    <svg
      aria-hidden="true"
      viewBox="0 0 200 100"
      preserveAspectRatio="none"
      className="block w-full"
      style={{ height: `calc(${height} * var(--spacing))` }}
    >
      {heights.map((top, place) => (
        <path
          key={place}
          d={`M${10 * place + 5} ${92 - top}V${112 - top}M${10 * place + 2} ${96 - top}h6v10h-6z`}
          fill="currentColor"
          stroke="currentColor"
        />
      ))}
    </svg>
    <svg
      aria-hidden="true"
      viewBox="0 0 200 100"
      preserveAspectRatio="none"
      className="block w-full border-dark04 border-t"
      style={{ height: `calc(${volume} * var(--spacing))` }}
    >
      {heights.map((top, place) => (
        <path key={place} d={`M${10 * place + 2} ${(top * 37) % 90}h6V100h-6z`} fill="currentColor" />
      ))}
    </svg>
  </div>
))
