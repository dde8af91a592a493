import { CircleAlert, CircleCheck } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { commonLocalized } from '../common/commonLocalized'
import { Spinner } from './CommonStatusView'
import { LastRefresh } from './LastRefresh'

export type RefreshState = 'idle' | 'canRefresh' | 'refreshing' | 'completed' | 'failed'

/** Comes down with the content: a ring that turns with the pull, and the time of the last refresh of any list. */
export const LoadingHeader = observer(({ state }: { state: RefreshState }) => (
  <div
    role="status"
    className="absolute inset-x-0 -top-60 flex h-60 flex-col items-center justify-center gap-4 text-12 text-dark06"
  >
    {state === 'completed' && <CircleCheck className="size-20 text-gray02" />}
    {state === 'failed' && <CircleAlert className="size-20 text-gray02" />}
    {(state === 'idle' || state === 'canRefresh' || state === 'refreshing') && (
      <span className="rotate-[calc(var(--pulled,0)*270deg)] opacity-(--pulled)">
        <Spinner className={`size-20 ${state === 'idle' ? 'text-gray02' : 'animate-spin text-main'}`} />
      </span>
    )}
    {state === 'failed' ? commonLocalized('失败') : LastRefresh.text()}
  </div>
))
