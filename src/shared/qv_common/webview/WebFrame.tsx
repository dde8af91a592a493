import { observer } from 'mobx-react-lite'
import { frameAddress, sandboxFor } from 'platform/webFrame'
import { useLayoutEffect, useRef } from 'react'
import { commonLocalized } from '../common/commonLocalized'
import { QVNavigator } from '../navigator/QVNavigator'
import { answerFrame, type BridgeRules } from './scriptBridge'

interface Props {
  url: string
  title: string
  /** What the page may ask of the client; without it, nothing. */
  bridge?: BridgeRules
  onLoad?: () => void
}

/** Other people's page, kept apart from the client. */
export const WebFrame = observer(function WebFrame({ url, title, bridge, onLoad }: Props) {
  const frame = useRef<HTMLIFrameElement>(null)
  const loads = useRef(0)
  useLayoutEffect(() => (bridge ? answerFrame(() => frame.current?.contentWindow, bridge) : undefined), [bridge])
  useLayoutEffect(
    () => () => {
      if (loads.current > 1) QVNavigator.forgetFrameHistory()
    },
    [],
  )
  const address = frameAddress(url)
  if (!address)
    return <p className="grid size-full place-items-center text-14 text-gray02">{commonLocalized('page_failed')}</p>
  return (
    <iframe
      ref={frame}
      title={title}
      src={address}
      sandbox={sandboxFor(address)}
      allow="fullscreen; clipboard-write"
      className="size-full border-0"
      onLoad={() => {
        loads.current++
        onLoad?.()
      }}
    />
  )
})
