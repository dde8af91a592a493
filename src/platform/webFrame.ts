// Web pages from outside run in frames on origins of their own. In development the client comes from localhost, and
// the same server plays the web hosts of reserved names: https://www.example.org is http://www.example.org.localhost.

const playsWebHosts = () => location.hostname === 'localhost'
const isPlayed = (host: string) => playsWebHosts() && /(^|\.)example(\.\w+)?$/.test(host)

/** What is no whole address gives nothing. */
export function parseAddress(text: string): URL | undefined {
  try {
    return new URL(text)
  } catch {}
}

/** The address at which a frame finds a page; nothing for what is no web page. */
export function frameAddress(url: string): string | undefined {
  const address = parseAddress(url)
  if (!address || !/^https?:$/.test(address.protocol)) return
  if (!isPlayed(address.hostname)) return address.href
  const { hostname, pathname, search, hash } = address
  return `${location.protocol}//${hostname}.localhost:${location.port}${pathname}${search}${hash}`
}

/** The host that a message's origin proves, or nothing where others could speak in its name. */
export function hostOfOrigin(origin: string): string | undefined {
  const { protocol, hostname = '' } = parseAddress(origin) ?? {}
  const played = hostname.replace(/\.localhost$/, '')
  if (played !== hostname) return isPlayed(played) ? played : undefined
  return protocol === 'https:' ? hostname : undefined
}

/**
 * A page gets its origin's rights only where that origin is not the client's, whose storage holds the session. Its
 * questions come over everything, an app lock, too: that is for those alone that the client vouches for.
 */
export function sandboxFor(address: string, { mayAsk = true } = {}): string {
  const rights = 'allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox allow-downloads'
  const isOwn = new URL(address).origin === location.origin
  return `${rights}${mayAsk ? ' allow-modals' : ''}${isOwn ? '' : ' allow-same-origin'}`
}
