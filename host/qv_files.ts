interface Stored {
  bytes: Uint8Array<ArrayBuffer>
  type?: string
}

/** Where the browser keeps no files (an address without TLS, or Node), they last as long as the page. */
const memory = new Map<string, Stored>()
const cache = async () => (globalThis.caches ? caches.open('files') : undefined)
const address = (path: string) => `/files${path.split('/').map(encodeURIComponent).join('/')}`

function checked(path: string): string {
  if (!path.startsWith('/') || path.split('/').some((part) => part === '.' || part === '..'))
    throw new Error(`${path} is no absolute path`)
  return path
}

export async function read({ path }: { path: string }): Promise<Stored | undefined> {
  const files = await cache()
  if (!files) return memory.get(checked(path))
  const found = await files.match(address(checked(path)))
  return found && { bytes: new Uint8Array(await found.arrayBuffer()), type: found.headers.get('content-type') ?? '' }
}

export async function write({ path, bytes, type = '' }: Stored & { path: string }): Promise<void> {
  const files = await cache()
  if (files) await files.put(address(checked(path)), new Response(bytes, { headers: { 'content-type': type } }))
  else memory.set(checked(path), { bytes, type })
}

/** Removes a file, or all of a folder. */
export async function remove({ path }: { path: string }): Promise<void> {
  const inside = (one: string, folder: string) => one === folder || one.startsWith(`${folder}/`)
  for (const one of memory.keys()) if (inside(one, checked(path))) memory.delete(one)
  const files = await cache()
  for (const request of (await files?.keys()) ?? [])
    if (inside(new URL(request.url).pathname, address(checked(path)))) await files?.delete(request)
}
