import { showQVEDialog } from 'qv_common/navigator/QVNavigator'
import { QVKLineType } from '../../model/QVKLineType'

/** A menu of intervals beside the tab that opens it: below it, or above one at the bottom of the screen. */
export const chooseInterval = (types: readonly QVKLineType[], chosen: QVKLineType, tab: HTMLElement) =>
  showQVEDialog<QVKLineType>(
    'QVKLineOtherTypeView',
    (close) => {
      const { top, bottom } = tab.getBoundingClientRect()
      const place = bottom < innerHeight - 100 ? { top: bottom } : { bottom: innerHeight - top }
      return (
        <div className="pointer-events-none! relative size-full">
          <div
            className="pointer-events-auto absolute inset-x-15 flex flex-wrap rounded-4 bg-dark03 shadow-lg"
            style={place}
          >
            {types.map((type) => (
              <button
                key={`${type.value}${type.type}`}
                type="button"
                className={`h-44 w-66 font-medium text-14 ${QVKLineType.equal(type, chosen) ? 'text-main' : 'text-gray02'}`}
                onClick={() => close(type)}
              >
                {QVKLineType.text(type)}
              </button>
            ))}
          </div>
        </div>
      )
    },
    { barrierColor: 'transparent', transitionDuration: 100 },
  )
