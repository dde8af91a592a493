import type { IncomingMessage, OutgoingHttpHeaders, ServerResponse } from 'node:http'
import { request as secureRequest } from 'node:https'
import { connect as plainConnect } from 'node:net'
import type { Duplex } from 'node:stream'
import { connect as secureConnect } from 'node:tls'

interface Target {
  isSecure: boolean
  hostname: string
  port: number
  path: string
}

/** What a client's headers say about its browser and this server is not for the exchange. */
const ownHeaders = /^(host|connection|cookie|origin|referer|x-forwarded-.*|sec-fetch-.*|proxy-.*)$/

const headersFor = ({ headers }: IncomingMessage, host: string): OutgoingHttpHeaders => ({
  ...Object.fromEntries(Object.entries(headers).filter(([name]) => !ownHeaders.test(name))),
  host,
})

/** Carries a browser's calls and sockets to a real exchange: to a domain and its hosts, and to nothing else. */
export function createGateway(domain: string, addresses: string[] = [], send = secureRequest) {
  const isOurs = (name: string) => name === domain || name.endsWith(`.${domain}`) || addresses.includes(name)

  /** Where a path such as /gateway/vip.example.org/api leads; nothing for a foreign host. */
  function find(url = ''): Target | undefined {
    const [, plain, host, path = '/'] = /^\/gateway\/(ws:)?([^/?]+)(.*)$/.exec(url) ?? []
    const address = `https://${host}`
    if (!host || !URL.canParse(address)) return
    const { hostname, port, username } = new URL(address)
    return username || !isOurs(hostname) ? undefined : { isSecure: !plain, hostname, port: Number(port) || 443, path }
  }

  /** The host that a call names; it may differ from the one it goes to. */
  const nameOf = (request: IncomingMessage, { hostname }: Target): string => {
    const named = request.headers['x-forwarded-host']
    return typeof named === 'string' && isOurs(named) ? named : hostname
  }

  return {
    answer(request: IncomingMessage, response: ServerResponse): void {
      const target = find(request.url)
      if (!target) return void response.writeHead(403).end('This host does not belong to the exchange')
      const host = nameOf(request, target)
      const { hostname, port, path } = target
      const options = {
        hostname,
        port,
        path,
        servername: host,
        method: request.method,
        headers: headersFor(request, host),
      }
      const outward = send(options, (reply) => {
        const { 'set-cookie': _, connection: __, ...headers } = reply.headers
        // A page from there must not act in the name of this origin.
        const guard = { 'content-security-policy': 'sandbox', 'x-content-type-options': 'nosniff' }
        response.writeHead(reply.statusCode ?? 502, { ...headers, ...guard })
        reply.pipe(response)
      })
      outward.on('error', (error) => {
        console.log(`${hostname} did not answer: ${error.message}`)
        if (response.headersSent) response.destroy()
        else response.writeHead(502).end()
      })
      response.on('close', () => outward.destroy())
      request.pipe(outward)
    },

    upgrade(request: IncomingMessage, socket: Duplex, head: Buffer): void {
      const target = find(request.url)
      if (!target) return void socket.end('HTTP/1.1 403 Forbidden\r\n\r\n')
      const { isSecure, hostname, port, path } = target
      const place = { host: hostname, port }
      const outward = isSecure ? secureConnect({ ...place, servername: hostname }) : plainConnect(place)
      const headers = { ...headersFor(request, `${hostname}:${port}`), connection: 'Upgrade' }
      const lines = Object.entries(headers).map(([name, value]) => `${name}: ${value}\r\n`)
      outward.write(`GET ${path} HTTP/1.1\r\n${lines.join('')}\r\n`)
      outward.write(head)
      outward.pipe(socket).pipe(outward)
      outward.on('error', () => socket.destroy())
      socket.on('error', () => outward.destroy())
    },
  }
}
