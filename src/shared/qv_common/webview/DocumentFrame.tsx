import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef, useState } from 'react'
import { CommonToast } from '../widgets/CommonToast'

interface Props {
  /** A whole document of the exchange's, with its scripts and styles. */
  html: string
  title: string
}

/**
 * A document that runs its own scripts, on no origin at all: it reaches neither the client nor its storage. It can show
 * a message through "Toaster"; a page that a link in it has led to does not know the word for that.
 */
export const DocumentFrame = observer(function DocumentFrame({ html, title }: Props) {
  const frame = useRef<HTMLIFrameElement>(null)
  const [word] = useState(() => crypto.getRandomValues(new Uint32Array(4)).join('-'))
  useLayoutEffect(() => {
    const receive = ({ source, data }: MessageEvent) => {
      if (source === frame.current?.contentWindow && data?.word === word) CommonToast.show(String(data.text))
    }
    addEventListener('message', receive)
    return () => removeEventListener('message', receive)
  }, [word])
  const toaster = `<script>{const word='${word}';window.Toaster={postMessage:(text)=>parent.postMessage({word,text},'*')};document.currentScript.remove()}</script>`
  return (
    <iframe
      ref={frame}
      title={title}
      srcDoc={`<!doctype html>${toaster}${html}`}
      sandbox="allow-scripts allow-popups allow-popups-to-escape-sandbox"
      className="size-full border-0"
    />
  )
})
