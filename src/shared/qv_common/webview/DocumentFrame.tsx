import { observer } from 'mobx-react-lite'
import { parseAddress } from 'platform/webFrame'
import { useLayoutEffect, useMemo, useRef, useState } from 'react'
import { CommonToast } from '../widgets/CommonToast'
import { placePictures } from './placePictures'
import { useFrameHistory } from './useFrameHistory'

interface Props {
  /** A whole document of the exchange's, with its scripts and styles. */
  html: string
  title: string
  /** Shows the web page to which a tapped link leads. */
  onLink: (url: string) => void
}

/** Those of texts, of the areas of a picture, and of drawings, which may write "xlink:href". */
const links = 'a[*|href], area[href]'

/** Where a link leads from here. What is no whole address would lead to the client itself: only a place in the text stays. */
function leadingOn(href: string): string {
  if (href.startsWith('#')) return `about:srcdoc${href}`
  return parseAddress(href)?.href ?? ''
}

/** With its pictures where the client finds them, and links that never lead to the client itself. */
function placed(html: string): string {
  const page = new DOMParser().parseFromString(html, 'text/html')
  placePictures(page)
  for (const link of page.querySelectorAll(links)) {
    const address = leadingOn(link.getAttribute('href') ?? link.getAttribute('xlink:href') ?? '')
    link.removeAttribute('xlink:href')
    if (address) link.setAttribute('href', address)
    else link.removeAttribute('href')
    link.removeAttribute('target')
  }
  return page.documentElement.outerHTML
}

/**
 * A document that runs its own scripts, on no origin at all: it reaches neither the client nor its storage. It can show
 * a message through "Toaster". Other pages need an origin, so its links are followed elsewhere.
 */
export const DocumentFrame = observer(function DocumentFrame({ html, title, onLink }: Props) {
  const frame = useRef<HTMLIFrameElement>(null)
  const [word] = useState(() => crypto.getRandomValues(new Uint32Array(4)).join('-'))
  useLayoutEffect(() => {
    const receive = ({ source, data }: MessageEvent) => {
      if (source !== frame.current?.contentWindow || data?.word !== word) return
      if (data.link) onLink(String(data.link))
      else CommonToast.show(String(data.text))
    }
    addEventListener('message', receive)
    return () => removeEventListener('message', receive)
  }, [word, onLink])
  useFrameHistory()
  const content = useMemo(() => placed(html), [html])
  const bridge = `<script>{const tell=(message)=>parent.postMessage({word:'${word}',...message},'*');window.Toaster={postMessage:(text)=>tell({text})};addEventListener('click',(event)=>{const place=event.target.closest('${links}')?.href,link=place?.baseVal??place;if(/^https?:/.test(link)){event.preventDefault();tell({link})}});document.currentScript.remove()}</script>`
  return (
    <iframe
      ref={frame}
      title={title}
      srcDoc={`<!doctype html>${bridge}${content}`}
      sandbox="allow-scripts allow-popups allow-popups-to-escape-sandbox"
      className="size-full border-0"
    />
  )
})
