import { observer } from 'mobx-react-lite'
import { LoadedScreen } from 'qv_common/widgets/LoadedScreen'
import type { QvFutures } from 'qv_futures/QvFutures'
import { QVModuleService } from 'qv_module_service/QVModuleService'

const load = async () => QVModuleService.use<QvFutures>('qv_futures')?.renderFuturesModule()

/** The futures module's own screen. */
export const FuturesContent = observer(() => (
  <div className="min-h-0 flex-1">
    <LoadedScreen load={load} />
  </div>
))
