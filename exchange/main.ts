import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { getRequestListener } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import type { Context } from 'hono'
import { compress } from 'hono/compress'
import { createExchange } from './exchange'
import { createGateway } from './gateway'
import { type Keys, keysOf, storedHosts, storedKeys, storeHosts } from './keys'
import { isForeignPage, isOwnName } from './origin'
import { isRepeated } from './repeated'
import { answerSockets } from './sockets/answerSockets'
import { answerDevice } from './web/miniApps'
import { answerWebPage, webHost } from './web/pages'

const port = Number(process.env.PORT ?? 8080)
const pace = Number(process.env.TICK ?? 1000)
/** A real exchange to go to, instead of the simulated one. */
const domain = process.env.DOMAIN
/** Where to listen or, beside a real exchange, the name by which a TLS proxy on this machine leads others here. */
const host = process.env.HOST

function readKeys(): Keys {
  try {
    return domain ? keysOf(domain) : storedKeys()
  } catch (error) {
    console.error((error as Error).message)
    process.exit(1)
  }
}
const keys = readKeys()
const { futuresIp, diffIp, cssIp, appConfig } = keys.settings
const gateway = domain
  ? createGateway(domain, {
      hosts: [futuresIp, diffIp, cssIp],
      appConfig,
      present: storedHosts(domain),
      keep: (hosts) => storeHosts(domain, hosts),
    })
  : undefined
const exchange = createExchange({ pace, markets: Number(process.env.MARKETS ?? 0), keys, hasChats: !domain })
const answer = getRequestListener(exchange.http.fetch)
let page: (req: IncomingMessage, res: ServerResponse) => unknown = answer

const refuse: typeof page = (_, res) =>
  res.writeHead(403).end('Open this client as localhost, or start it with HOST=NAME')

function find(req: IncomingMessage): typeof page {
  const url = req.url ?? ''
  // The exchange's own pages call it, too.
  if (webHost(req)) return new URL(url, 'http://localhost').pathname.startsWith('/gateway/') ? answer : answerWebPage
  if (gateway && !isOwnName(req.headers, host)) return refuse
  if (gateway && url.startsWith('/gateway/')) return gateway.answer
  return /^\/(gateway|control)\/|^\/host\/(settings$|call\/)/.test(url) ? answer : page
}
/** Another page that frames the client could lead its user's taps. The frames inside it are not asked. */
const ownFrames = { 'content-security-policy': "frame-ancestors 'self'" }

/** What has its content's hash in its name never changes. */
function keep(path: string, { header }: Context): void {
  for (const [name, value] of Object.entries(ownFrames)) header(name, value)
  header('cache-control', /[\\/]assets[\\/]/.test(path) ? 'public, max-age=31536000, immutable' : 'no-cache')
}
const server = createServer(async (req, res) => {
  try {
    if (isRepeated(req)) res.writeHead(409).end()
    else if (!answerDevice(req, res)) await find(req)(req, res)
  } catch (error) {
    console.log(`Refused ${req.url}: ${error}`)
    res.writeHead(400).end()
  }
})
if (process.argv.includes('--dev')) {
  const { createServer: createVite } = await import('vite')
  // Or it would hand out the keys with the other files of this folder.
  const fs = { deny: ['.keys*', '.env*', '*.{crt,pem}', '**/.git/**'] }
  const vite = await createVite({ server: { middlewareMode: true, hmr: { server }, fs, headers: ownFrames } })
  page = (req, res) => vite.middlewares(req, res)
} else
  exchange.http.use(compress(), serveStatic({ root: process.env.DIST ?? 'dist', precompressed: true, onFound: keep }))

const answerSocket = answerSockets(exchange)
server.on('upgrade', (req, socket, head) => {
  // Or a connection that breaks now would end this server.
  socket.on('error', () => {})
  const isForClient = /^\/(host|control)\//.test(req.url ?? '')
  const isForeign = webHost(req) !== undefined || isForeignPage(req.headers)
  if (gateway ? isForClient || !isOwnName(req.headers, host) : isForClient && isForeign)
    socket.end('HTTP/1.1 403 Forbidden\r\n\r\n')
  else if (gateway) void gateway.upgrade(req, socket, head)
  else answerSocket(req, socket, head)
})
setInterval(exchange.run, Math.min(pace, 250))
// A real exchange's keys are for nobody but this machine.
server.listen(port, domain ? '127.0.0.1' : host, () => {
  const name = (!domain && host) || 'localhost'
  console.log(`Open http://${name}:${(server.address() as AddressInfo).port}`)
})
