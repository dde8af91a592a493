import { observer } from 'mobx-react-lite'
import { tradeLocalized } from '../common/tradeLocalized'

/** At the foot of a page whose prices grow old, or of rows inside a longer one. It has room of its own there. */
export const OfflineNote = observer(({ isOffline }: { isOffline: boolean }) => (
  <p
    role="status"
    className={
      isOffline
        ? 'sticky bottom-12 z-3 mx-15 my-12 shrink-0 rounded-4 bg-dark04 px-12 py-10 text-center text-12 text-white01 shadow-lg transition duration-250 starting:translate-y-12 starting:opacity-0'
        : 'shrink-0'
    }
  >
    {isOffline && tradeLocalized('网络已断开，价格可能不是最新的，正在重新连接…')}
  </p>
))
