import { observer } from 'mobx-react-lite'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { ThemeManager } from 'qv_theme/ThemeManager'
import { useEffect, useState } from 'react'

interface Props {
  html: string
  title: string
  /** What a link does; by default it opens as links do everywhere. */
  onLink?: (url: string) => void
}

const openLink = (url: string) => QVModuleService.invokeByUrl(url)

/** The text of a notice or an article as its author laid it out. Scripts in it never run. */
export const HtmlView = observer(function HtmlView({ html, title, onLink = openLink }: Props) {
  const [clean, setClean] = useState('')
  const [height, setHeight] = useState(0)
  useEffect(() => {
    let wanted = true
    void import('dompurify').then(({ default: purify }) => wanted && setClean(purify.sanitize(html)))
    return () => {
      wanted = false
    }
  }, [html])

  const fit = (frame: HTMLIFrameElement) => {
    const body = frame.contentDocument?.body
    if (!body) return
    new ResizeObserver(() => setHeight(body.scrollHeight)).observe(body)
    body.addEventListener('click', (event) => {
      const link = (event.target as Element).closest('a')
      event.preventDefault()
      if (link) onLink(link.getAttribute('href') ?? '')
    })
  }
  // With the client's colour scheme the frame lets the background through.
  const style = `:root { color-scheme: ${ThemeManager.style} } body { display: flow-root; margin: 0; font: 14px/1.6 ${getComputedStyle(document.body).fontFamily};
    color: ${ThemeManager.colors('qv_common.white02')}; overflow-wrap: anywhere }
    img, video, table { max-width: 100%; height: auto } a { color: ${ThemeManager.colors('qv_common.red')} }`
  return (
    <iframe
      title={title}
      srcDoc={`<!doctype html><style>${style}</style>${clean}`}
      // Its own origin lets the client measure it; without "allow-scripts" nothing in it can use that.
      sandbox="allow-same-origin"
      className="w-full border-0"
      style={{ height }}
      onLoad={({ currentTarget }) => fit(currentTarget)}
    />
  )
})
