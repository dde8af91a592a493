import type { IncomingMessage, ServerResponse } from 'node:http'
import { strToU8, zipSync } from 'fflate'
import { Hono } from 'hono'
import { bridge } from './pages'

const page = (name: string) => `<!doctype html>
<meta name="viewport" content="width=device-width">
<title>${name}</title>
<link rel="stylesheet" href="./style.css">
<h1>${name}</h1>
<p id="user"></p>
<button id="trade">BTC/USDT</button>
<script type="module" src="./app.js"></script>`

const script = `
window.greet = (user) => { document.getElementById('user').textContent = JSON.parse(user).nickName ?? '' }
const ask = (message) => QVAPP.postMessage(JSON.stringify(message))
ask({ method: 'getQVUserInfo', callback: 'greet' })
const query = '{"pageName":"TradePage","pageParams":{"currency":"BTC","exchange":"USDT"}}'
document.getElementById('trade').onclick = () =>
  ask({ method: 'moduleJump', params: { url: 'flutter://qv_transaction/navigateToPage?' + query } })`

const style = `body { margin: 0; padding: 80px 24px; font: 16px system-ui; background: #16181d; color: #e8eaee }`

/** The package of a mini-app, as the exchange publishes it. */
export const packageOf = (name: string): Uint8Array<ArrayBuffer> =>
  new Uint8Array(zipSync({ 'index.html': strToU8(page(name)), 'app.js': strToU8(script), 'style.css': strToU8(style) }))

const kinds: Record<string, string> = { html: 'text/html; charset=utf-8', js: 'text/javascript', css: 'text/css' }
const folders = new Map<string, Map<string, Buffer>>()

/**
 * Folders of a device that its web view shows as pages: each on an origin of its own, with the bridge put in. A native
 * host does this by itself; a browser cannot, so its stand-in leaves the files here.
 */
export const deviceFolders = new Hono().post('/host/call/serve/:name{[a-z0-9-]+}', async (c) => {
  const files = Object.entries(await c.req.parseBody()).map(async ([path, file]) => {
    return [path, Buffer.from(await (file as File).arrayBuffer())] as const
  })
  folders.set(c.req.param('name'), new Map(await Promise.all(files)))
  return c.json({ host: `${c.req.param('name')}.device.localhost` })
})

/** Answers for http://NAME.device.localhost, if it is such a folder. */
export function answerDevice(request: IncomingMessage, response: ServerResponse): boolean {
  const [, name = ''] = /^([a-z0-9-]+)\.device\.localhost/.exec(request.headers.host ?? '') ?? []
  const folder = folders.get(name)
  if (!folder) return false
  const path = decodeURIComponent(new URL(request.url ?? '/', 'http://localhost').pathname).slice(1) || 'index.html'
  const file = folder.get(path)
  const type = kinds[path.split('.').at(-1) ?? ''] ?? 'application/octet-stream'
  if (!file) response.writeHead(404).end()
  else {
    response.setHeader('content-type', type)
    response.end(type.startsWith('text/html') ? `<script>${bridge}</script>${file}` : file)
  }
  return true
}
