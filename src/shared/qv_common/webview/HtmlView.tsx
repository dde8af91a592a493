import { observer } from 'mobx-react-lite'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { ThemeManager } from 'qv_theme/ThemeManager'
import { useEffect, useRef, useState } from 'react'
import { placePictures } from './placePictures'

interface Props {
  html: string
  title: string
  /** What a link does; by default it opens as links do everywhere. */
  onLink?: (url: string) => void
}

/** Where a link inside a text leads. */
const placeIn = (text: Document, name: string) => text.getElementById(name) ?? text.getElementsByName(name)[0]

/** The client's own typefaces, which a frame does not know. */
const typefaces = () =>
  [...document.styleSheets]
    .filter(({ href }) => !href || href.startsWith(location.origin))
    .flatMap(({ cssRules }) => [...cssRules])
    .filter((rule) => rule instanceof CSSFontFaceRule)
    .map(({ cssText }) => cssText)
    .join('')

const openLink = (url: string) => QVModuleService.invokeByUrl(url)

/**
 * The text of a notice or an article as its author laid it out, in the size and colour of the place where it stands.
 * Scripts in it never run.
 */
export const HtmlView = observer(function HtmlView({ html, title, onLink = openLink }: Props) {
  const frame = useRef<HTMLIFrameElement>(null)
  const [clean, setClean] = useState('')
  const [height, setHeight] = useState(0)
  useEffect(() => {
    let wanted = true
    void import('dompurify').then(({ default: purify }) => {
      const text = purify.sanitize(html, { RETURN_DOM: true })
      if (!text || !wanted) return
      placePictures(text)
      setClean(text.innerHTML)
    })
    return () => {
      wanted = false
    }
  }, [html])

  // The frame is loaded without the text, which would otherwise wait for its slowest picture.
  const fill = () => {
    const body = frame.current?.contentDocument?.body
    if (body) body.innerHTML = clean
  }
  useEffect(fill, [clean])

  const fit = (frame: HTMLIFrameElement) => {
    const body = frame.contentDocument?.body
    if (!body) return
    const { fontSize, color } = getComputedStyle(frame)
    Object.assign(body.style, { fontSize, color })
    fill()
    new ResizeObserver(() => setHeight(body.scrollHeight)).observe(body)
    body.addEventListener('click', (event) => {
      const url = (event.target as Element).closest('a')?.getAttribute('href')
      event.preventDefault()
      if (url?.startsWith('#')) placeIn(body.ownerDocument, url.slice(1))?.scrollIntoView({ behavior: 'smooth' })
      else if (url) onLink(url)
    })
  }
  // With the client's colour scheme the frame lets the background through.
  const style = `:root { color-scheme: ${ThemeManager.style} } body { display: flow-root; margin: 0; line-height: 1.6; font-family: ${getComputedStyle(document.body).fontFamily}; overflow-wrap: anywhere }
    body > :first-child { margin-top: 0 } img, video, table { max-width: 100%; height: auto } a { color: ${ThemeManager.colors('qv_common.red')} }`
  return (
    <iframe
      ref={frame}
      title={title}
      srcDoc={`<!doctype html><style>${typefaces()}${style}</style>`}
      // Its own origin lets the client measure it; without "allow-scripts" nothing in it can use that.
      sandbox="allow-same-origin"
      className="w-full border-0"
      style={{ height }}
      onLoad={({ currentTarget }) => fit(currentTarget)}
    />
  )
})
