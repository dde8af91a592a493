import { readFileSync } from 'node:fs'
import type { IncomingMessage, ServerResponse } from 'node:http'

// The exchange's web pages. https://www.example.org/help is http://www.example.org.localhost:8080/help here, an origin
// of its own, so that no page can reach the client's storage.

/** What the partner's component shows where there is no partner: that it runs, and what it was told. */
const legendComponent = `customElements.define('legend-trade', class extends HTMLElement {
  connectedCallback() {
    this.style.cssText = 'display: block; padding: 24px; font: 16px/1.5 system-ui, sans-serif; color: #1b1d22'
    this.textContent = 'Legend Trading: ' + this.getAttribute('app-id') + ', ' + this.getAttribute('lang')
  }
})`

/** Stands in every web page before its own scripts. */
export const bridge = readFileSync(new URL('../../host/QVAPP.js', import.meta.url), 'utf8')

const texts = {
  zh: { hello: '您好', guest: '您尚未登录', more: '下一页', open: '在应用中打开' },
  en: { hello: 'Hello', guest: 'You are not signed in', more: 'Next page', open: 'Open in the app' },
}

/** The web host that a request means, if it means one. */
export const webHost = (request: IncomingMessage): string | undefined =>
  /^(.+)\.localhost(:\d+)?$/.exec(request.headers.host ?? '')?.[1]

/** A page named after its address. It greets the user whom the client tells it, and can ask the client to open it. */
export function answerWebPage(request: IncomingMessage, response: ServerResponse): void {
  const { pathname, searchParams } = new URL(request.url ?? '/', 'http://localhost')
  if (pathname.endsWith('/legend-trade.min.js')) {
    response.setHeader('content-type', 'text/javascript; charset=utf-8').end(legendComponent)
    return
  }
  const title = decodeURIComponent(pathname.split('/').findLast(Boolean) ?? 'QV').replace(/[<&]/g, '')
  const text = texts[searchParams.get('lang') === '1' ? 'zh' : 'en']
  const [back, front] = searchParams.get('theme') === 'light' ? ['#fff', '#1b1d22'] : ['#16181d', '#e8eaee']
  const query = `?lang=${searchParams.get('lang') === '1' ? 1 : 2}&theme=${back === '#fff' ? 'light' : 'dark'}`
  response.setHeader('content-type', 'text/html; charset=utf-8').end(`<!doctype html>
<meta name="viewport" content="width=device-width">
<title>${title}</title>
<style>
  body { margin: 0; padding: 24px; font: 16px/1.5 system-ui, sans-serif; background: ${back}; color: ${front} }
  a { display: block; padding: 12px 0; color: inherit }
</style>
<script>${bridge}</script>
<h1>${title}</h1>
<p id="user"></p>
<a href="/more${query}">${text.more}</a>
<a href="#" onclick="QVAPP.postMessage(JSON.stringify({ method: 'moduleJump', params: { url: location.href } })); return false">${text.open}</a>
<script>
  function greet(user) {
    const { nickName } = JSON.parse(user)
    document.getElementById('user').textContent = nickName ? '${text.hello} ' + nickName : '${text.guest}'
  }
  QVAPP.postMessage(JSON.stringify({ method: 'getQVUserInfo', callback: 'greet' }))
</script>`)
}
