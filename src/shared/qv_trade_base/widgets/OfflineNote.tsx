import { observer } from 'mobx-react-lite'
import { tradeLocalized } from '../common/tradeLocalized'

/** Lies over the foot of a page whose prices grow old. */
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
