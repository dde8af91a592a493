import { observer } from 'mobx-react-lite'
import { OfflineNote } from 'qv_trade_base/widgets/OfflineNote'

/** At the end of rows inside a longer page: it is seen wherever they stand, and covers none of the last ones. */
export const StickyOfflineNote = observer(({ isOffline }: { isOffline: boolean }) => (
  <div className={`sticky bottom-0 z-3 ${isOffline ? 'h-60' : ''}`}>
    <OfflineNote isOffline={isOffline} />
  </div>
))
