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
import { minute } from './world/Clock'

interface Target {
  isSecure: boolean
  hostname: string
  port: number
  path: string
  /** The back end that it is for, where that is not the host's own name. */
  name?: string
}

/**
 * What a client's headers say about its browser and this server is not for the exchange. It may know the user's address,
 * which a proxy notes in `x-forwarded-for`: many count calls by it.
 */
const ownHeaders = /^(host|connection|cookie|origin|referer|x-call-id|x-forwarded-(?!for$).*|sec-fetch-.*|proxy-.*)$/
/** What a back end may not tell a browser about this server. */
const foreignHeaders = /^(connection|set-cookie|location|clear-site-data|strict-transport-security|access-control-.*)$/

const without = (headers: IncomingMessage['headers'], names: RegExp): OutgoingHttpHeaders =>
  Object.fromEntries(Object.entries(headers).filter(([name]) => !names.test(name)))

/** The hosts that an exchange's configuration file names. */
function hostsIn(config: string): string[] {
  const { domain, spotIp, futuresIp, diffIp, cssIp } = JSON.parse(config) as Record<string, unknown>
  return [domain, spotIp, futuresIp, diffIp, cssIp].filter((one) => typeof one === 'string')
}

interface Options {
  /** More hosts of the exchange. */
  hosts?: string[]
  /** The address of the file in which the exchange says where it is at present. */
  appConfig?: string
  /** The hosts that the file named the last time. */
  present?: string[]
  /** Hears of others. */
  keep?: (present: string[]) => void
  /** Reads the file. */
  ask?: (appConfig: string) => Promise<string>
  send?: typeof secureRequest
}

const download = async (url: string) => (await fetch(url, { signal: AbortSignal.timeout(10_000) })).text()

/** Carries a browser's calls and sockets to a real exchange: to a domain and its hosts, and to nothing else. */
export function createGateway(
  domain: string,
  { hosts = [], appConfig = '', present = [], keep = () => {}, ask = download, send = secureRequest }: Options = {},
) {
  let asked = Number.NEGATIVE_INFINITY
  let answer: Promise<void> | undefined
  const isOurs = (name: string) =>
    [domain, ...hosts, ...present].some((one) => one && (name === one || name.endsWith(`.${one}`)))

  function take(config: string): void {
    try {
      present = hostsIn(config)
      keep(present)
    } catch (error) {
      console.log(`The exchange does not tell its hosts: ${error}`)
    }
  }

  /** Asks again for an unknown host, since an exchange may move; once a minute at most. */
  async function checkHosts(...names: string[]): Promise<boolean> {
    if (names.every(isOurs)) return true
    if (performance.now() - asked > minute) {
      asked = performance.now()
      answer = ask(appConfig).then(take, (error) => console.log(`${appConfig} did not answer: ${error}`))
    }
    await answer
    return names.every(isOurs)
  }

  /** Where a path such as /gateway/vip.example.org/api leads. */
  function read(url = ''): Target | undefined {
    // Only plain names and ports, with nothing encoded.
    const [, plain, name, hostname, port = plain ? 80 : 443, path = '/'] =
      /^\/gateway\/(ws:)?(?:([a-z\d.-]+)@)?([a-z\d.-]+)(?::(\d{1,5}))?(\/.*)?$/.exec(url) ?? []
    if (hostname && Number(port) < 65536) return { isSecure: !plain, hostname, port: Number(port), path, name }
  }

  /** The same, but nothing for a foreign host. */
  async function find(url?: string): Promise<Target | undefined> {
    const target = read(url)
    return target && (await checkHosts(target.hostname, target.name ?? target.hostname)) ? target : undefined
  }

  function open({ isSecure, name, ...place }: Target, request: IncomingMessage): ClientRequest {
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
  function redirect(location: string | undefined, { name, hostname, port, path }: Target): string | undefined {
    // An address without a host keeps the back end's name, too.
    const from = `https://${name ? `${name}@` : ''}${hostname}:${port}${path}`
    if (!location || !URL.canParse(location, from)) return
    const { protocol, username, host, pathname, search } = new URL(location, from)
    const url = `/gateway/${username && `${username}@`}${host}${pathname}${search}`
    return protocol === 'https:' && isOurs(read(url)?.hostname ?? '') ? url : undefined
  }

  /** Whether a call asks for the file that says where the exchange is. */
  const asksForHosts = ({ hostname, name = hostname, port, path }: Target) =>
    URL.canParse(appConfig) && new URL(`https://${name}:${port}${path}`).href === new URL(appConfig).href

  /**
   * Clients that were opened before the release of December 2026 name their back end in a header: to be removed with the
   * next one. Proxies write it, too, with this server's own name.
   */
  function named({ headers }: IncomingMessage): string | undefined {
    const name = String(headers['x-forwarded-host'])
    const isOwn = name === headers.host?.replace(/:\d+$/, '')
    return !headers['x-call-id'] && !isOwn && isOurs(name) ? name : undefined
  }

  return {
    async answer(request: IncomingMessage, response: ServerResponse): Promise<void> {
      const found = await find(request.url)
      const target = found && { ...found, name: found.name ?? named(request) }
      if (response.destroyed) return
      if (!target?.isSecure) return void response.writeHead(403).end('This host does not belong to the exchange')
      const isConfig = asksForHosts(target)
      // It is read on its way.
      if (isConfig) delete request.headers['accept-encoding']
      const outward = open(target, request)
      outward.on('response', (reply) => {
        const { statusCode = 502 } = reply
        if (isConfig && statusCode === 200) {
          const pieces: Buffer[] = []
          // Before the client has the whole of it, and calls the new hosts.
          reply.on('data', (piece) => pieces.push(piece)).on('end', () => take(String(Buffer.concat(pieces))))
        }
        const location = redirect(reply.headers.location, target)
        // A page from there must not act in the name of this origin.
        const guard = { 'content-security-policy': 'sandbox', 'x-content-type-options': 'nosniff' }
        const headers = { ...without(reply.headers, foreignHeaders), ...guard, ...(location && { location }) }
        const isUsable = statusCode >= 200 && statusCode < 600 && (!reply.headers.location || location)
        response.writeHead(isUsable ? statusCode : 502, headers)
        // Or the client would wait for the rest of an answer that broke off.
        reply.on('error', () => response.destroy())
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

    async upgrade(request: IncomingMessage, socket: Duplex, head: Buffer): Promise<void> {
      // The development server has a socket of its own.
      if (!request.url?.startsWith('/gateway/')) return
      socket.on('error', () => {})
      const target = await find(request.url)
      if (socket.destroyed) return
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
