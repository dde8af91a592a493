import { when } from 'mobx'
import { observer } from 'mobx-react-lite'
import { ThisRoute } from 'platform/Navigator'
import { isOnline, watchNetwork } from 'platform/network'
import { frameAddress, sandboxFor } from 'platform/webFrame'
import { useContext, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { commonLocalized } from '../common/commonLocalized'
import { answerFrame, type BridgeRules } from './scriptBridge'
import { useFrameHistory } from './useFrameHistory'

interface Props {
  url: string
  title: string
  /** What the page may ask of the client; without it, nothing. */
  bridge?: BridgeRules
  /** Nobody in the client has chosen this page. */
  isStranger?: boolean
  /** After each page. */
  onLoad?: () => void
  /** Whether the page has said that it is there; one that forbids frames does not. */
  onShown?: (isShown: boolean) => void
}

/** Other people's page, kept apart from the client. */
export const WebFrame = observer(function WebFrame({ url, title, bridge, isStranger, onLoad, onShown }: Props) {
  const frame = useRef<HTMLIFrameElement>(null)
  const isShown = useRef(false)
  const missing = useRef<ReturnType<typeof setTimeout>>(undefined)
  const tell = useRef(onShown)
  tell.current = onShown
  useLayoutEffect(() => {
    const hear = ({ source, data }: MessageEvent) => {
      if (data !== 'QVAPP' || source !== frame.current?.contentWindow) return
      // Soon after a page's end it is that page's word, else that of the next.
      isShown.current = !missing.current
      clearTimeout(missing.current)
      missing.current = undefined
      tell.current?.(true)
    }
    addEventListener('message', hear)
    return () => {
      removeEventListener('message', hear)
      clearTimeout(missing.current)
    }
  }, [])
  /** Some browsers bring the page's word only after its end. */
  const waitForWord = () => {
    clearTimeout(missing.current)
    missing.current = undefined
    if (!isShown.current)
      missing.current = setTimeout(() => {
        missing.current = undefined
        tell.current?.(false)
      }, 1000)
    isShown.current = false
  }
  const route = useContext(ThisRoute)
  useLayoutEffect(() => {
    if (!bridge) return
    const hasCome = () => when(() => !route || route.settled)
    return answerFrame(() => frame.current?.contentWindow, bridge, hasCome)
  }, [bridge, route])
  useFrameHistory()
  const address = frameAddress(url)
  // What began to load without a network begins anew when it is back.
  const [beginning, setBeginning] = useState(0)
  useEffect(() => {
    if (!isOnline()) return watchNetwork((isOnline) => isOnline && setBeginning(beginning + 1))
  }, [address, beginning])
  if (!address)
    return <p className="grid size-full place-items-center text-14 text-gray02">{commonLocalized('page_failed')}</p>
  return (
    <iframe
      key={beginning}
      ref={frame}
      title={title}
      src={address}
      sandbox={sandboxFor(address, { mayAsk: !isStranger })}
      allow="fullscreen; clipboard-write"
      className="size-full border-0"
      onLoad={() => {
        onLoad?.()
        waitForWord()
      }}
    />
  )
})
