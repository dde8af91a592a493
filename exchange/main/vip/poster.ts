import { Coins } from 'lucide-react'
import { createElement } from 'react'
import { renderToStaticMarkup } from 'react-dom/server'
import type { Method } from '../../call'

const sign = renderToStaticMarkup(createElement(Coins, { x: 80, y: 88, size: 88, color: '#d7263f' }))

/** What stands under the posters that users share, with room for a QR code at the right. */
export const getPoster: Method = ({ isChinese }) => {
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1125 375" font-family="Lato, system-ui, sans-serif">
<path fill="#fff" d="M0 0h1125v375H0z"/>${sign}<text x="190" y="158" font-size="76" font-weight="700" fill="#d7263f">QV</text>
<text x="80" y="262" font-size="52" fill="#4f5a68">${isChinese ? '扫码下载' : 'Scan to download'}</text></svg>`
  return { srcUrl: `data:image/svg+xml,${encodeURIComponent(picture)}` }
}
