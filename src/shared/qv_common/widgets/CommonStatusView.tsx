import { observer } from 'mobx-react-lite'
import { type ReactNode, useState } from 'react'
import { images } from '../assets/images'
import { commonLocalized } from '../common/commonLocalized'
import { Attempt } from '../utils/Attempt'
import { openLogin } from '../utils/signedIn'
import { type ButtonLook, CommonButton } from './CommonButton'

const Empty = images['icon_status_data_empty.png']
const Offline = images['icon_status_network_error.png']
const Person = images['icon_no_login.png']

type PageStatus = 'normal' | 'networkError' | 'noData' | 'noLogin'

interface Props {
  status: PageStatus
  onRetry?: () => Promise<unknown>
  /** In place of the general text for an empty list. */
  text?: string
  className?: string
}

/** What a page or a list shows in place of its content. */
export const CommonStatusView = observer(({ status, onRetry, text, className }: Props) => {
  if (status === 'networkError') return <QVENetworkErrorView onRetry={onRetry} className={className} />
  if (status === 'noData')
    return (
      <Status className={className} icon={<Empty className="size-56" strokeWidth={1} />}>
        {text ?? commonLocalized('status_empty')}
      </Status>
    )
  if (status === 'noLogin')
    return (
      <Status className={className} icon={<Person className="size-56" strokeWidth={1} />}>
        {commonLocalized('please_sign_in')}
        <StatusButton look="theme" onPressed={openLogin}>
          {commonLocalized('sign_in')}
        </StatusButton>
      </Status>
    )
})

/** While a new try runs it is no error. */
export const QVENetworkErrorView = observer(
  ({ onRetry, className }: { onRetry?: () => Promise<unknown>; className?: string }) => {
    const [retry] = useState(() => new Attempt())
    if (retry.isRunning) return <LoadingView className={className} />
    return (
      <Status className={className} icon={<Offline className="size-56" strokeWidth={1} />}>
        {commonLocalized('status_network_error')}
        <StatusButton onPressed={() => void retry.run(async () => onRetry?.())}>
          {commonLocalized('status_network_refresh')}
        </StatusButton>
      </Status>
    )
  },
)

/** It waits a moment before it shows: what comes at once needs no sign. */
export const LoadingView = observer(({ className = 'py-80' }: { className?: string }) => (
  <div
    role="status"
    aria-label={commonLocalized('正在加载')}
    className={`grid w-full place-items-center transition-opacity delay-150 duration-200 starting:opacity-0 ${className}`}
  >
    <Spinner className="size-32 animate-spin text-red" />
  </div>
))

/** Three quarters of a ring. */
export const Spinner = observer(({ className }: { className: string }) => (
  <svg viewBox="0 0 24 24" fill="none" stroke="currentColor" strokeWidth="2.5" className={className} aria-hidden="true">
    <circle cx="12" cy="12" r="10" opacity="0.2" />
    <path d="M12 2a10 10 0 0 1 10 10" strokeLinecap="round" />
  </svg>
))

/** A picture, a line or two, and what can be done about it. */
interface StatusProps {
  icon?: ReactNode
  className?: string
  children: ReactNode
}

export const Status = observer(({ icon, className = 'pt-80', children }: StatusProps) => (
  <div className={`flex w-full flex-col items-center gap-12 px-32 pb-24 text-center text-14 text-gray02 ${className}`}>
    {icon && <span className="text-dark06">{icon}</span>}
    {children}
  </div>
))

interface ButtonProps {
  look?: ButtonLook
  onPressed?: () => void
  children: ReactNode
}

export const StatusButton = observer(({ look = 'gray', onPressed, children }: ButtonProps) => (
  <CommonButton look={look} className="mt-12 w-auto min-w-96 px-20 text-14" onClick={onPressed}>
    {children}
  </CommonButton>
))
