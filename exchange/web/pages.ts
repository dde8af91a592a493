import { readFileSync } from 'node:fs'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { packetPage } from './packetPage'
import { type SitePage, sitePage } from './siteTexts'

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

const ownFiles = new URL('../../src/shared/qv_common/assets/', import.meta.url)
const colours = (theme: 'dark' | 'light') =>
  Object.entries(JSON.parse(readFileSync(new URL(`theme/theme_${theme}.json`, ownFiles), 'utf8')))
    .map(([name, colour]) => `--${name}:${colour}`)
    .join(';')

/** The client's type and colours. */
const style = `
  ${[400, 700].map((weight) => `@font-face { font-family: Lato; font-weight: ${weight}; src: url(/lato-${weight}.woff2) }`).join('\n  ')}
  :root { color-scheme: dark; ${colours('dark')} }
  :root[data-theme=light] { color-scheme: light; ${colours('light')} }
  body { margin: 0; padding: 16px 16px 32px; font: 16px/1.5 Lato, sans-serif; background: var(--dark02); color: var(--white01) }
  h1 { margin: 0 0 4px; font-size: 24px; line-height: 1.25 }
  h1 + p { margin: 0 0 24px; color: var(--gray02) }
  h2 { margin: 0 0 4px; font-size: 16px }
  section { padding: 16px 0; border-top: 1px solid var(--dark04) }
  section p { margin: 0; color: var(--gray02); overflow-wrap: anywhere }
  a { display: block; margin-top: 12px; padding: 10px 16px; border-radius: 8px; background: var(--dark03); color: inherit;
    font-weight: 700; text-align: center; text-decoration: none }
  b { display: block; font-size: 32px; color: var(--white01) }
`

/** The web host that a request means, if it means one. */
export const webHost = (request: IncomingMessage): string | undefined =>
  /^(.+)\.localhost(:\d+)?$/.exec(request.headers.host ?? '')?.[1]

/** A link that the client opens, where it leads to a page of the client. */
const link = (to: string, name: string, query: string) =>
  to.startsWith('/')
    ? `<a href="${to}${query}">${name}</a>`
    : `<a href="#" onclick='QVAPP.postMessage(JSON.stringify({ method: "moduleJump", params: { url: ${JSON.stringify(to)} } })); return false'>${name}</a>`

function drawPage({ title, text, parts, links = [] }: SitePage, language: 'zh' | 'en', query: string): string {
  const sections = parts.map(
    (part) => `<section><h2>${part.title[language]}</h2><p>${part.text[language]}</p></section>`,
  )
  const ways = links.map(({ name, to }) => link(to, name[language], query))
  return `<h1>${title[language]}</h1><p>${text[language]}</p>${sections.join('')}${ways.join('')}`
}

/** A page named after its address. It greets the user whom the client tells it, and can ask the client to open it. */
const namedPage = (name: string, language: 'zh' | 'en', query: string) => {
  const text = texts[language]
  return `<h1>${name}</h1>
<p id="user"></p>
<a href="/more${query}">${text.more}</a>
<a href="#" onclick="QVAPP.postMessage(JSON.stringify({ method: 'moduleJump', params: { url: location.href } })); return false">${text.open}</a>
<script>
  function greet(user) {
    const { nickName } = JSON.parse(user)
    // The client writes what a user does not have as "null".
    const name = nickName === 'null' ? '' : ' ' + nickName
    document.getElementById('user').textContent = nickName ? '${text.hello}' + name : '${text.guest}'
  }
  QVAPP.postMessage(JSON.stringify({ method: 'getQVUserInfo', callback: 'greet' }))
</script>`
}

export function answerWebPage(request: IncomingMessage, response: ServerResponse): void {
  const { pathname, searchParams } = new URL(request.url ?? '/', 'http://localhost')
  const [, font] = /^\/(lato-[47]00\.woff2)$/.exec(pathname) ?? []
  if (font) {
    response.setHeader('content-type', 'font/woff2').end(readFileSync(new URL(`fonts/${font}`, ownFiles)))
    return
  }
  if (pathname.endsWith('/legend-trade.min.js')) {
    response.setHeader('content-type', 'text/javascript; charset=utf-8').end(legendComponent)
    return
  }
  const name = decodeURIComponent(pathname.split('/').findLast(Boolean) ?? 'QV').replace(/[<&]/g, '')
  const language = searchParams.get('lang') === '1' ? 'zh' : 'en'
  const theme = searchParams.get('theme') === 'light' ? 'light' : 'dark'
  const query = `?lang=${language === 'zh' ? 1 : 2}&theme=${theme}`
  const page = sitePage(`${webHost(request)}${pathname}`)
  const content = page
    ? drawPage(page, language, query)
    : pathname === '/redpacket'
      ? packetPage(language)
      : namedPage(name, language, query)
  response.setHeader('content-type', 'text/html; charset=utf-8').end(`<!doctype html>
<html lang="${language === 'zh' ? 'zh-Hans' : 'en'}" data-theme="${theme}">
<meta name="viewport" content="width=device-width">
<title>${page?.title[language] ?? name}</title>
<style>${style}</style>
<script>${bridge}</script>
${content}`)
}
