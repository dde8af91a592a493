import { once } from 'node:events'
import { createServer, type IncomingMessage, request as plainRequest, type RequestListener } from 'node:http'
import { type AddressInfo, connect } from 'node:net'
import { afterAll, expect, test, vi } from 'vitest'
import { WebSocket, WebSocketServer } from 'ws'
import { createGateway } from './gateway'
import { isForeignPage, isOwnName } from './origin'

const servers: ReturnType<typeof createServer>[] = []
afterAll(() => {
  for (const server of servers) server.close()
})

async function listen(answer?: RequestListener) {
  const server = createServer(answer).listen(0, '127.0.0.1')
  servers.push(server)
  await once(server, 'listening')
  return { server, port: (server.address() as AddressInfo).port }
}

const config = (spotIp: string) => JSON.stringify({ spotIp })

/** A gateway to example.org, which names this machine's address as its own, reached without TLS. */
async function openGateway(options: Parameters<typeof createGateway>[1] = {}) {
  const ask = async () => config('127.0.0.1')
  const gateway = createGateway('example.org', { ask, send: plainRequest as never, ...options })
  const { server, port } = await listen(gateway.answer)
  server.on('upgrade', gateway.upgrade)
  return port
}

test("calls reach the domain's hosts and addresses under the back end's name, and nobody else", async () => {
  const seen: IncomingMessage[] = []
  const exchange = await listen((request, response) => {
    seen.push(request)
    response.setHeader('set-cookie', 'a=b').end('"hello"')
  })
  const port = await openGateway()
  const proxied = { 'x-forwarded-host': 'app.example.org', 'x-forwarded-for': '203.0.113.7' }
  const reply = await fetch(`http://127.0.0.1:${port}/gateway/vip.example.org@127.0.0.1:${exchange.port}/api?a=b%20c`, {
    headers: { cookie: 'secret', sign: 'x', ...proxied },
  })
  expect([await reply.text(), reply.headers.get('set-cookie')]).toEqual(['"hello"', null])
  expect(reply.headers.get('content-security-policy')).toBe('sandbox')
  const headers = { host: 'vip.example.org', sign: 'x', 'x-forwarded-for': '203.0.113.7' }
  expect(seen[0]).toMatchObject({ url: '/api?a=b%20c', headers })
  for (const name of ['cookie', 'x-forwarded-host']) expect(seen[0]?.headers[name]).toBeUndefined()

  // Clients from before name the back end in a header, as proxies do with this server.
  const place = `127.0.0.1:${exchange.port}`
  for (const id of ['', '1'])
    await fetch(`http://127.0.0.1:${port}/gateway/${place}/`, { headers: { ...proxied, 'x-call-id': id } })
  expect(seen.slice(1).map(({ headers }) => headers.host)).toEqual(['app.example.org', place])
})

test.each([
  ['localhost:8080', true],
  ['127.0.0.1', true],
  ['my-computer:8080', true],
  ['evil.com:8080', false],
  ['localhost.evil.com', false],
  [undefined, false],
])('a page that calls this machine %s gets the keys: %s', (host, isGiven) => {
  expect(isOwnName({ host }, 'my-computer')).toBe(isGiven)
})

const host = 'localhost:8080'
test.each([
  ['a program', { host }, false],
  ["the client's page", { host, origin: 'http://localhost:8080', 'sec-fetch-site': 'same-origin' }, false],
  ['an address typed by hand', { host, 'sec-fetch-site': 'none' }, false],
  ['a page of another port', { host, origin: 'http://localhost:8081' }, true],
  ['a mini-app', { host, origin: 'http://kapp-8.device.localhost:8080' }, true],
  ['a sandboxed page', { host, origin: 'null' }, true],
  ['a picture or a script of another page', { host, 'sec-fetch-site': 'cross-site' }, true],
  ['the same of a neighbour', { host, 'sec-fetch-site': 'same-site' }, true],
])('%s is foreign to the client: %3$s', (_, headers, isForeign) => {
  expect(isForeignPage(headers)).toBe(isForeign)
})

test.each([
  ...['example.org.evil.com', 'evilexample.org', 'localhost', '%6cocalhost', '%'],
  ...['vip.example.org@evil.com', 'vip.example.org:1@evil.com', 'vip.example.org%2f@evil.com', 'vip.example.org%00'],
  ...['vip.example.org@evil.com:443', 'evil.com@vip.example.org', 'a@b@vip.example.org'],
  ...['evil.com\\.example.org', 'evil.com#.example.org', 'vip.example.org:99999', '[::1]', 'ws:evil.com'],
])('neither a call nor a socket reaches %s', async (host) => {
  const port = await openGateway()
  for (const more of ['', 'Connection: Upgrade\r\nUpgrade: websocket\r\n']) {
    // As it stands: a client of higher rank would clean the path.
    const socket = connect(port, '127.0.0.1').setEncoding('utf8')
    socket.write(`GET /gateway/${host}/api HTTP/1.1\r\nHost: x\r\n${more}\r\n`)
    expect(String(await once(socket, 'data'))).toMatch(/^HTTP\/1.1 40[03]/)
    socket.destroy()
  }
})

test('an exchange that moves is asked for its hosts, once a minute at most', async () => {
  vi.useFakeTimers({ toFake: ['performance'] })
  const { port: there } = await listen((_, response) => response.end())
  let spotIp = '10.0.0.1'
  const ask = vi.fn(async () => config(spotIp))
  const port = await openGateway({ ask })
  const status = async () => (await fetch(`http://127.0.0.1:${port}/gateway/127.0.0.1:${there}/`)).status
  expect(await status()).toBe(403)
  spotIp = '127.0.0.1'
  expect([await status(), ask.mock.calls.length]).toEqual([403, 1])
  vi.advanceTimersByTime(60_001)
  expect([await status(), await status(), ask.mock.calls.length]).toEqual([200, 200, 2])
  vi.useRealTimers()
})

test('where the exchange has moved is known as soon as a client has read it, from one address alone', async () => {
  const { port: there } = await listen(({ url = '' }, response) =>
    response.end(config(url.includes('config') ? 'new.host' : 'evil.com')),
  )
  const keep = vi.fn()
  const place = `127.0.0.1:${there}`
  const ask = async () => config('')
  const port = await openGateway({ ask, hosts: ['127.0.0.1'], appConfig: `https://${place}/config.txt`, keep })
  for (const path of ['/other.txt', '/config.txt'])
    await (await fetch(`http://127.0.0.1:${port}/gateway/${place}${path}`)).text()
  expect(keep.mock.calls).toEqual([[['new.host']]])
})

test('an answer with a status that does not exist is none', async () => {
  const { server, port: there } = await listen()
  server.removeAllListeners('connection').on('connection', (socket) => {
    socket.once('data', () => socket.end('HTTP/1.1 999 Odd\r\ncontent-length: 0\r\n\r\n'))
  })
  const port = await openGateway()
  expect((await fetch(`http://127.0.0.1:${port}/gateway/127.0.0.1:${there}/`)).status).toBe(502)
})

test('an answer that breaks off ends for the client, too', async () => {
  const { port: there } = await listen((_, response) => {
    response.writeHead(200, { 'content-length': 9 }).write('half', () => response.destroy())
  })
  const port = await openGateway()
  const reply = await fetch(`http://127.0.0.1:${port}/gateway/127.0.0.1:${there}/`)
  await expect(reply.text()).rejects.toThrow()
})

test('a redirect stays with the exchange', async () => {
  const exchange = await listen(({ url }, response) => {
    const location = { '/in': '/there?a=1', '/other': 'https://www.example.org/page' }[url ?? ''] ?? 'https://evil.com/'
    response.writeHead(307, { location }).end()
  })
  const port = await openGateway()
  const ask = async (path: string) => {
    const place = `vip.example.org@127.0.0.1:${exchange.port}`
    const reply = await fetch(`http://127.0.0.1:${port}/gateway/${place}${path}`, { redirect: 'manual' })
    return [reply.status, reply.headers.get('location')?.replace(place, 'HOST')]
  }
  expect(await ask('/in')).toEqual([307, '/gateway/HOST/there?a=1'])
  expect(await ask('/other')).toEqual([307, '/gateway/www.example.org/page'])
  expect(await ask('/out')).toEqual([502, undefined])
})

test('a socket talks both ways until one end closes it; one that is refused fails', async () => {
  const exchange = await listen()
  const sockets = new WebSocketServer({ noServer: true })
  exchange.server.on('upgrade', (request, socket, head) => {
    if (request.url !== '/websocket?a=1') return void socket.end('HTTP/1.1 404 Not Found\r\ncontent-length: 0\r\n\r\n')
    sockets.handleUpgrade(request, socket, head, (client) => {
      client.send(`hello ${request.headers.cookie} at ${request.headers.host?.replace(/:.*/, '')}`)
      client.on('message', (data) => client.send(`${data}!`.repeat(100_000)))
    })
  })
  const port = await openGateway()
  const open = (path: string, kind = 'ws:') =>
    new WebSocket(`ws://127.0.0.1:${port}/gateway/${kind}127.0.0.1:${exchange.port}${path}`, {
      headers: { cookie: 'secret' },
    })
  for (const [kind, name] of [
    ['ws:', '127.0.0.1'],
    ['dist.example.org@', 'dist.example.org'],
  ] as const) {
    const socket = open('/websocket?a=1', kind)
    expect(String((await once(socket, 'message'))[0])).toBe(`hello undefined at ${name}`)
    socket.send('ping')
    expect(String((await once(socket, 'message'))[0])).toHaveLength(500_000)
    const [far] = sockets.clients
    if (kind === 'ws:') {
      socket.terminate()
      await once(far as WebSocket, 'close')
    } else {
      far?.close(4000, 'Bye')
      expect((await once(socket, 'close'))[0]).toBe(4000)
    }
  }
  const refused = open('/other')
  expect(String((await once(refused, 'error'))[0])).toContain('502')
})
