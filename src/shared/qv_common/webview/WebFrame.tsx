import { when } from 'mobx'
import { observer } from 'mobx-react-lite'
import { ThisRoute } from 'platform/Navigator'
import { frameAddress, sandboxFor } from 'platform/webFrame'
import { useContext, useLayoutEffect, useRef } from 'react'
import { commonLocalized } from '../common/commonLocalized'
import { answerFrame, type BridgeRules } from './scriptBridge'
import { useFrameHistory } from './useFrameHistory'

interface Props {
  url: string
  title: string
  /** What the page may ask of the client; without it, nothing. */
  bridge?: BridgeRules
  /** After each page. */
  onLoad?: () => void
  /** Whether the page has said that it is there; one that forbids frames does not. */
  onShown?: (isShown: boolean) => void
}

/** Other people's page, kept apart from the client. */
export const WebFrame = observer(function WebFrame({ url, title, bridge, onLoad, onShown }: Props) {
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
        onLoad?.()
        waitForWord()
      }}
    />
  )
})
