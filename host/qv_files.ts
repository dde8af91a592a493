interface Stored {
  bytes: Uint8Array<ArrayBuffer>
  type?: string
}

/** What lasts as long as the page: all files where the browser keeps none (no TLS, no data allowed, or Node). */
const memory = new Map<string, Stored>()
const cache = async () => globalThis.caches?.open('files').catch(() => undefined)
const address = (path: string) => `/files${path.split('/').map(encodeURIComponent).join('/')}`

function checked(path: string): string {
  if (!path.startsWith('/') || path.split('/').some((part) => part === '.' || part === '..'))
    throw new Error(`${path} is no absolute path`)
  return path
}

export async function read({ path }: { path: string }): Promise<Stored | undefined> {
  const files = await cache()
  if (!files || memory.has(path)) return memory.get(checked(path))
  const found = await files.match(address(checked(path)))
  return found && { bytes: new Uint8Array(await found.arrayBuffer()), type: found.headers.get('content-type') ?? '' }
}

export async function write({ path, bytes, type = '' }: Stored & { path: string }): Promise<void> {
  const files = await cache()
  if (files) await files.put(address(checked(path)), new Response(bytes, { headers: { 'content-type': type } }))
  else memory.set(checked(path), { bytes, type })
}

/** For what shall not stay on the device. */
export const hold = ({ path, ...file }: Stored & { path: string }): void => void memory.set(checked(path), file)

/** Removes a file, or all of a folder. */
export async function remove({ path }: { path: string }): Promise<void> {
  const inside = (one: string, folder: string) => one === folder || one.startsWith(`${folder}/`)
  for (const one of memory.keys()) if (inside(one, checked(path))) memory.delete(one)
  const files = await cache()
  for (const request of (await files?.keys()) ?? [])
    if (inside(new URL(request.url).pathname, address(checked(path)))) await files?.delete(request)
}

/** The address under which the web view shows the pages of a folder, on an origin of their own. */
export async function serve({ path }: { path: string }): Promise<string> {
  const stored = await cache()
  const start = `${address(checked(path))}/`
  const form = new FormData()
  for (const request of (await stored?.keys()) ?? []) {
    const { pathname } = new URL(request.url)
    const file = pathname.startsWith(start) && (await stored?.match(request))
    if (file) form.append(decodeURIComponent(pathname.slice(start.length)), await file.blob(), 'file')
  }
  const name = path
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-/, '')
  const { host } = await (await fetch(`/host/call/serve/${name}`, { method: 'POST', body: form })).json()
  return `${location.protocol}//${host}:${location.port}`
}
