import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import { getRequestListener } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { createExchange } from './exchange'
import { attachSockets } from './sockets'

const port = Number(process.env.PORT ?? 8080)
const exchange = createExchange()
const answer = getRequestListener(exchange.http.fetch)
let page: (req: IncomingMessage, res: ServerResponse) => unknown = answer

const server = createServer((req, res) => void (req.url?.startsWith('/gateway/') ? answer : page)(req, res))
if (process.argv.includes('--dev')) {
  const { createServer: createVite } = await import('vite')
  const vite = await createVite({ server: { middlewareMode: true, hmr: { server } } })
  page = (req, res) => vite.middlewares(req, res)
} else exchange.http.use(serveStatic({ root: process.env.DIST ?? 'dist' }))

attachSockets(server, exchange)
setInterval(exchange.tick, Number(process.env.TICK ?? 500))
server.listen(port, () => console.log(`Open http://localhost:${port}`))
