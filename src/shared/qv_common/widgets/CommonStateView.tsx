import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { CommonStatusView, type PageStatus } from './CommonStatusView'

interface Props {
  status: PageStatus
  onRetry?: () => void
  children: ReactNode
}

/** A page's content, or what stands there instead: nothing to show, a failed load, a user who is not signed in. */
export const CommonStateView = observer(({ status, onRetry, children }: Props) =>
  status === 'normal' ? children : <CommonStatusView status={status} onRetry={onRetry} />,
)
