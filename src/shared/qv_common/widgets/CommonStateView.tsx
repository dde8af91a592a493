import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { QVUserInfoManager } from '../model/QVUserInfoManager'
import type { Loaded } from '../utils/Loaded'
import { CommonStatusView, LoadingView } from './CommonStatusView'

export interface StateProps {
  /** The last request failed; a text is what the exchange says of that. What had come before it stays. */
  failed?: boolean | string
  /** The error gives way to a busy sign until it ends. */
  onRetry?: () => Promise<unknown>
  /** For what only a user has: what stands there while nobody is signed in. */
  signedOut?: 'noLogin' | 'noData'
  /** In place of the general text for an empty list. */
  emptyText?: string
  className?: string
}

interface Props<T> extends StateProps {
  /** A list or anything else; nothing until it has come. */
  data: T | undefined
  children: (data: T) => ReactNode
}

/** What was asked for, in all its states: on its way, failed with a way to try again, empty, or there. */
export const CommonStateView = observer(<T,>(props: Props<T>) => {
  const { data, failed, onRetry, signedOut, emptyText, className, children } = props
  if (signedOut && !QVUserInfoManager.sharedInstance.isLogin)
    return <CommonStatusView status={signedOut} className={className} />
  if (data === undefined && typeof failed === 'string')
    return <CommonStatusView status="noData" text={failed} className={className} />
  if (data === undefined)
    return failed ? (
      <CommonStatusView status="networkError" onRetry={onRetry} className={className} />
    ) : (
      <LoadingView className={className} />
    )
  if (Array.isArray(data) && !data.length)
    return <CommonStatusView status="noData" text={emptyText} className={className} />
  return children(data)
})

interface LoadedProps<T> extends Omit<StateProps, 'failed' | 'onRetry'> {
  of: Loaded<T>
  children: (value: T) => ReactNode
}

export const LoadedView = observer(<T,>({ of, ...props }: LoadedProps<T>) => (
  <CommonStateView {...props} data={of.value} failed={of.failed} onRetry={of.load} />
))
