import { observer } from 'mobx-react-lite'
import { keepFocus } from 'platform/keyboard'
import { QVAnimationCategory } from 'qv_animation/common/QVAnimationCategory'
import type { ComponentProps } from 'react'
import { tradeLocalized } from '../common/tradeLocalized'
import { QVHandicapView } from './QVHandicapView'

const fadeIn = { duration: 500 }

/** The order book beside an order form. It pales while its prices grow old. */
export const TradeBook = observer(
  ({ isOffline, ...book }: ComponentProps<typeof QVHandicapView> & { isOffline: boolean }) => (
    <section
      aria-label={tradeLocalized('盘口')}
      className={`min-w-0 transition-opacity duration-500 ${isOffline ? 'opacity-50' : ''}`}
      // A price tapped goes into the field that is being typed in.
      onMouseDown={keepFocus}
    >
      <QVAnimationCategory type="FADE" config={fadeIn} className="h-full">
        <QVHandicapView {...book} />
      </QVAnimationCategory>
    </section>
  ),
)
