import { type HttpRequest, NotSent, send } from 'platform/http'
import { readJson, writeJson } from 'platform/json'

export const formType = 'application/x-www-form-urlencoded; charset=utf-8'
export const jsonType = 'application/json; charset=utf-8'

/** A call without a usable answer: offline, a time-out, another status than 200, or a body that is no JSON. */
class NetworkError extends Error {}

interface Options extends Pick<HttpRequest, 'timeout'> {
  type?: 'POST' | 'GET'
  headers?: Record<string, string>
  contentType?: string
}
/** For prices, bars and books: a connection that brings none is dead, and the next call takes another one. */
export const soon = { timeout: 5000 }

type Params = Record<string, unknown>

/** Both sides of a pair are encoded, so that a value can never become another parameter. */
const query = (params: Params) =>
  Object.entries(params)
    .map((pair) => pair.map((text) => encodeURIComponent(String(text ?? ''))).join('='))
    .join('&')

const mediaTypes: Record<string, string> = {
  '.jpg': 'image/jpeg',
  '.jpeg': 'image/jpeg',
  '.jpe': 'image/jpeg',
  '.bmp': 'image/bmp',
  '.gif': 'image/gif',
  '.json': 'application/json',
  '.svg': 'image/svg+xml',
  '.svgz': 'image/svg+xml',
  '.mp3': 'audio/mpeg',
  '.mp4': 'video/mp4',
  '.mov': 'video/mov',
  '.htm': 'text/html',
  '.html': 'text/html',
  '.css': 'text/css',
  '.csv': 'text/csv',
  '.txt': 'text/plain',
  '.text': 'text/plain',
  '.conf': 'text/plain',
  '.def': 'text/plain',
  '.log': 'text/plain',
  '.in': 'text/plain',
}
/** By what follows the first point of a file's name. */
const getMediaType = (name: string) => mediaTypes[name.slice(name.indexOf('.')).toLowerCase()] ?? 'image/png'

async function ask(request: HttpRequest): Promise<Response> {
  const reply = await send(request).catch((error) => {
    throw error instanceof NotSent ? error : new NetworkError(String(error), { cause: error })
  })
  if (reply.status !== 200) throw new NetworkError(`Status ${reply.status}`)
  return reply
}

/** The body must be an object or a list. */
async function json(request: HttpRequest): Promise<object> {
  const text = await (await ask(request)).text()
  try {
    const body = readJson(text)
    if (typeof body === 'object' && body) return body
  } catch {}
  throw new NetworkError(`No JSON: ${text.slice(0, 80)}`)
}

/** What all calls to the exchange go through. Each fails with a `NetworkError`, or with `NotSent`. */
export const QVNetwork = {
  request(url: string, params: Params, { type = 'POST', headers = {}, contentType = formType, timeout }: Options = {}) {
    if (type === 'GET') {
      const pairs = query(params)
      return json({ url: pairs ? `${url}?${pairs}` : url, headers, timeout })
    }
    const body = /json/i.test(contentType) ? writeJson(params) : query(params)
    return json({ url, method: 'POST', headers: { 'content-type': contentType, ...headers }, body, timeout })
  },

  upload(url: string, files: readonly File[], params: Record<string, string>) {
    const body = new FormData()
    for (const [name, value] of Object.entries(params)) body.append(name, value)
    for (const file of files)
      if (file.name) body.append('file', new File([file], file.name, { type: getMediaType(file.name) }))
    // A video takes its time before the reply can begin.
    return json({ url, method: 'POST', body, timeout: 300_000 })
  },

  async downLoad(url: string, options: Pick<HttpRequest, 'cache' | 'progress'> = {}): Promise<Uint8Array<ArrayBuffer>> {
    return new Uint8Array(await (await ask({ url, ...options })).arrayBuffer())
  },
}
