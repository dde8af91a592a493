import { observer } from 'mobx-react-lite'
import type { ComponentProps, MouseEvent } from 'react'
import { tradeLocalized } from '../common/tradeLocalized'
import { QVHandicapView } from './QVHandicapView'

/** A price tapped goes into the field that is being typed in. */
const keepFocus = (event: MouseEvent) => event.preventDefault()

/** The order book beside an order form. It fades while its prices grow old. */
export const TradeBook = observer(
  ({ isOffline, ...book }: ComponentProps<typeof QVHandicapView> & { isOffline: boolean }) => (
    <section
      aria-label={tradeLocalized('盘口')}
      className={`min-w-0 transition-opacity duration-500 ${isOffline ? 'opacity-50' : ''}`}
      onMouseDown={keepFocus}
    >
      <QVHandicapView {...book} />
    </section>
  ),
)

export const OfflineNote = observer(({ isOffline }: { isOffline: boolean }) => (
  <p
    role="status"
    className={`absolute inset-x-15 bottom-12 z-3 rounded-4 bg-dark04 px-12 py-10 text-center text-12 text-white01 shadow-lg transition duration-250 ${
      isOffline ? '' : 'pointer-events-none translate-y-12 opacity-0'
    }`}
  >
    {isOffline && tradeLocalized('网络已断开，价格可能不是最新的，正在重新连接…')}
  </p>
))
