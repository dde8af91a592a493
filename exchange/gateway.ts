import {
  type ClientRequest,
  type IncomingMessage,
  type OutgoingHttpHeaders,
  request as plainRequest,
  type RequestOptions,
  type ServerResponse,
} from 'node:http'
import { request as secureRequest } from 'node:https'
import { isIP } from 'node:net'
import type { Duplex } from 'node:stream'

interface Target {
  isSecure: boolean
  hostname: string
  port: number
  path: string
}

/** What a client's headers say about its browser and this server is not for the exchange. */
const ownHeaders = /^(host|connection|cookie|origin|referer|x-request-id|x-forwarded-.*|sec-fetch-.*|proxy-.*)$/
/** What a back end may not tell a browser about this server. */
const foreignHeaders = /^(connection|set-cookie|location|clear-site-data|strict-transport-security|access-control-.*)$/

const without = (headers: IncomingMessage['headers'], names: RegExp): OutgoingHttpHeaders =>
  Object.fromEntries(Object.entries(headers).filter(([name]) => !names.test(name)))

/**
 * Whether a request means this machine by a name of its own. Under any other one a page of somebody else may ask, whose
 * name was made to lead here, and it would get the keys.
 */
export const isOwnName = ({ headers }: IncomingMessage, own?: string): boolean =>
  ['localhost', '127.0.0.1', own].includes(headers.host?.replace(/:\d+$/, ''))

/** Carries a browser's calls and sockets to a real exchange: to a domain and its hosts, and to nothing else. */
export function createGateway(domain: string, addresses: string[] = [], send = secureRequest) {
  const isOurs = (name: string) => name === domain || name.endsWith(`.${domain}`) || addresses.includes(name)

  /** Where a path such as /gateway/vip.example.org/api leads; nothing for a foreign host. */
  function find(url = ''): Target | undefined {
    // Only plain names and ports: nothing encoded, no user.
    const [, plain, hostname = '', port = plain ? 80 : 443, path = '/'] =
      /^\/gateway\/(ws:)?([a-z\d.-]+)(?::(\d{1,5}))?(\/.*)?$/.exec(url) ?? []
    if (isOurs(hostname) && Number(port) < 65536) return { isSecure: !plain, hostname, port: Number(port), path }
  }

  /** A request to the target. `name` is the back end that it is for, where that is not the target's own name. */
  function open({ isSecure, ...place }: Target, request: IncomingMessage, name?: string): ClientRequest {
    const host = name ?? place.hostname
    const headers = { ...without(request.headers, ownHeaders), ...(name && { host: name }) }
    const options: RequestOptions & { servername: string } = {
      ...place,
      headers,
      method: request.method,
      servername: isIP(host) ? '' : host,
    }
    return isSecure ? send(options) : plainRequest(options)
  }

  /** A redirect stays inside the gateway, or is none. */
  function redirect(location: string | undefined, { hostname, port, path }: Target): string | undefined {
    const from = `https://${hostname}:${port}${path}`
    if (!location || !URL.canParse(location, from)) return
    const { protocol, host, pathname, search } = new URL(location, from)
    const url = `/gateway/${host}${pathname}${search}`
    return protocol === 'https:' && find(url) ? url : undefined
  }

  return {
    answer(request: IncomingMessage, response: ServerResponse): void {
      const target = find(request.url)
      if (!target?.isSecure) return void response.writeHead(403).end('This host does not belong to the exchange')
      const named = request.headers['x-forwarded-host']
      const outward = open(target, request, typeof named === 'string' && isOurs(named) ? named : undefined)
      outward.on('response', (reply) => {
        const location = redirect(reply.headers.location, target)
        // A page from there must not act in the name of this origin.
        const guard = { 'content-security-policy': 'sandbox', 'x-content-type-options': 'nosniff' }
        const headers = { ...without(reply.headers, foreignHeaders), ...guard, ...(location && { location }) }
        response.writeHead(reply.headers.location && !location ? 502 : (reply.statusCode ?? 502), headers)
        reply.pipe(response)
      })
      outward.on('error', (error) => {
        console.log(`${target.hostname} did not answer: ${error.message}`)
        if (response.headersSent) response.destroy()
        else response.writeHead(502).end()
      })
      response.on('close', () => outward.destroy())
      request.pipe(outward)
    },

    upgrade(request: IncomingMessage, socket: Duplex, head: Buffer): void {
      socket.on('error', () => {})
      const target = find(request.url)
      if (!target) return void socket.end('HTTP/1.1 403 Forbidden\r\n\r\n')
      const outward = open(target, request)
      outward.setHeader('connection', 'Upgrade')
      outward.on('upgrade', ({ headers }, far, first) => {
        const lines = Object.entries(without(headers, foreignHeaders)).map(([name, value]) => `${name}: ${value}\r\n`)
        socket.write(`HTTP/1.1 101 Switching Protocols\r\nconnection: Upgrade\r\n${lines.join('')}\r\n`)
        socket.write(first)
        far.write(head)
        far.on('error', () => {})
        far.on('close', () => socket.end())
        socket.on('close', () => far.end())
        socket.pipe(far).pipe(socket)
      })
      const refuse = (why: unknown) => {
        console.log(`${target.hostname} opened no socket: ${why}`)
        socket.end('HTTP/1.1 502 Bad Gateway\r\n\r\n')
      }
      outward.on('response', ({ statusCode }) => {
        refuse(statusCode)
        outward.destroy()
      })
      outward.on('error', refuse)
      socket.on('close', () => outward.destroy())
      outward.end()
    },
  }
}
