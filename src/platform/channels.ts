import { fromBase64, toBase64 } from './base64'

// The named channels between the client and the native host app. Both sides send JSON texts:
//   { id, channel, method, args }   a call, from either side; a plain text message is a call with the method ""
//   { id, result } or { id, error } its answer
//   { channel, event }              an event of the host; `listen` and `cancel` are the calls that start and end them
// Bytes travel as { "$bytes": base64 }.

/** What a native web view hands the page. Without one, the stand-in of `host/` answers. */
export interface NativeHost {
  postMessage(text: string): void
  onmessage: ((message: { data: string }) => void) | null
}
declare global {
  var qvHost: NativeHost | undefined
}

export interface HostMessage {
  id?: number
  channel?: string
  method?: string
  args?: unknown
  event?: unknown
  result?: unknown
  error?: string
}

export const encodeMessage = (message: HostMessage): string =>
  JSON.stringify(message, (_, value) => (value instanceof Uint8Array ? { $bytes: toBase64(value) } : value))

export const decodeMessage = (text: string): HostMessage =>
  JSON.parse(text, (_, value) => (typeof value?.$bytes === 'string' ? fromBase64(value.$bytes) : value))

// biome-ignore lint/suspicious/noExplicitAny: each channel knows its arguments
type Handler = (args: any, method: string) => unknown

const waiting = new Map<number, { resolve: (result: unknown) => void; reject: (error: Error) => void }>()
const handlers = new Map<string, Handler>()
const listeners = new Map<string, Set<(event: unknown) => void>>()
let last = 0

let allHandlers: Promise<void> | undefined

/** Lets calls that nobody can answer yet wait until the returned end is called. */
export function holdCalls(): () => void {
  let end = () => {}
  allHandlers = new Promise((resolve) => {
    end = resolve
  })
  return end
}

/** Answers a call of the host; a handler that fails tells the host so. */
async function answer(host: NativeHost, { id, channel, method = '', args }: HostMessage): Promise<void> {
  try {
    const find = () => handlers.get(`${channel} ${method}`) ?? handlers.get(`${channel} *`)
    if (!find()) await allHandlers
    host.postMessage(encodeMessage({ id, result: await find()?.(args, method) }))
  } catch (error) {
    host.postMessage(encodeMessage({ id, error: String(error) }))
  }
}

function receive(host: NativeHost, message: HostMessage): void {
  const { channel, result } = message
  const id = message.id ?? undefined
  const error = message.error ?? undefined
  if (channel && id === undefined) for (const listener of listeners.get(channel) ?? []) listener(message.event)
  else if (channel) void answer(host, message)
  else if (id !== undefined) {
    const call = waiting.get(id)
    waiting.delete(id)
    if (error === undefined) call?.resolve(result)
    else call?.reject(new Error(error))
  }
}

/** Outside a browser, as in tests, a missing host answers every call with nothing. */
async function findHost(): Promise<NativeHost | undefined> {
  const host = globalThis.qvHost ?? (import.meta.env.SSR ? undefined : (await import('../../host/main')).host.port)
  if (host) host.onmessage = ({ data }) => receive(host, decodeMessage(data))
  return host
}

export interface MethodChannel {
  /** Calls the host and ends with its answer; fails when the host does. An answer of `null` is nothing. */
  invoke<T = unknown>(method: string, args?: unknown): Promise<T | undefined>
  /** Calls the host without waiting; a failure is only logged. */
  tell(method: string, args?: unknown): void
  /** Answers a call of the host, until the returned end is called. `*` stands for every call that has no other handler. */
  handle(method: string, handler: Handler): () => void
}

export function channel(name: string): MethodChannel {
  const invoke = async <T>(method: string, args?: unknown): Promise<T | undefined> => {
    const host = await findHost()
    if (!host) return
    const id = ++last
    const result = await new Promise<unknown>((resolve, reject) => {
      waiting.set(id, { resolve, reject })
      host.postMessage(encodeMessage({ id, channel: name, method, args }))
    })
    return (result ?? undefined) as T | undefined
  }
  return {
    invoke,
    tell: (method, args) => {
      invoke(method, args).catch((error) => console.warn(`${name} ${method}: ${error.message}`))
    },
    handle: (method, handler) => {
      const key = `${name} ${method}`
      handlers.set(key, handler)
      return () => {
        if (handlers.get(key) === handler) handlers.delete(key)
      }
    },
  }
}

/** Follows the events of the host, until the returned end is called. */
export function listenToHost(name: string, listener: (event: unknown) => void, args?: unknown): () => void {
  const all = listeners.get(name) ?? new Set()
  listeners.set(name, all.add(listener))
  if (all.size === 1) channel(name).tell('listen', args)
  return () => {
    if (all.delete(listener) && all.size === 0) channel(name).tell('cancel')
  }
}

/** Answers the plain texts that the host sends on a channel. */
export const answerTexts = (name: string, answerText: (text: string) => string): (() => void) =>
  channel(name).handle('', answerText)
