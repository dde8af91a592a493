import { readdirSync, readFileSync } from 'node:fs'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { strToU8, type Unzipped, zipSync } from 'fflate'
import { Hono } from 'hono'
import { miniApps } from '../seed/miniApps'
import type { World } from '../world/World'
import { bridge } from './pages'
import { createPublisher } from './publisher'

const publisher = createPublisher()
export const kappPublicKey = publisher.publicKey

function filesOf(name: string): Unzipped {
  const folder = new URL(`../miniApps/${name}/`, import.meta.url)
  return Object.fromEntries(
    readdirSync(folder).map((file) => [file, new Uint8Array(readFileSync(new URL(file, folder)))]),
  )
}

interface Package {
  archive: Uint8Array<ArrayBuffer>
  signature: string
}
const packages = new Map<string, Package>()

/** Signs a package for one mini-app and one of its versions, so that it can't be passed off as another. */
export const signPackage = (appId: number, version: number, archive: Uint8Array): string =>
  publisher.sign(Buffer.concat([strToU8(`${appId}/${version}\n`), archive]))

/** A mini-app's pages as the exchange publishes them. */
export function packageOf(appId: number, version: number): Package | undefined {
  const [app, name] = [miniApps.find((one) => one.appId === appId), `${appId}/${version}`]
  if (!app) return
  const made = packages.get(name)
  if (made) return made
  const files = {
    ...filesOf('shared'),
    ...filesOf(app.folder),
    'version.js': strToU8(`export const version = ${version}`),
  }
  const archive = new Uint8Array(zipSync(files))
  const published = { archive, signature: signPackage(appId, version, archive) }
  packages.set(name, published)
  return published
}

/** How a mini-app looks, roughly: a title, a field or two, and a chart. */
const screenshot = (place: number) => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 300 164">
<rect width="300" height="164" fill="hsl(${330 + place * 25} 45% 32%)"/><g fill="#fff"><rect x="24" y="24" width="${70 + place * 20}" height="12" rx="6"/>
<g opacity=".35"><rect x="24" y="52" width="110" height="26" rx="6"/><rect x="24" y="88" width="110" height="26" rx="6"/></g></g>
<path d="M160 120l30-${12 * place} 28 ${6 * place} 54-52" fill="none" stroke="#fff" stroke-width="5" stroke-linecap="round" stroke-linejoin="round"/></svg>`

/** What clients download of mini-apps: the packages and the pictures. */
export const miniAppFiles = (world: () => World): Hono =>
  new Hono()
    .get('/gateway/:host/mini-app/:name{\\d+\\.zip}', (c) => {
      const appId = Number.parseInt(c.req.param('name'), 10)
      const found = packageOf(appId, world().miniApps.versions.get(appId) ?? 0)
      return found ? c.body(found.archive) : c.notFound()
    })
    .get('/gateway/:host/mini-app/:name{\\d+-\\d\\.svg}', (c) =>
      c.body(screenshot(Number(c.req.param('name').at(-5))), 200, { 'content-type': 'image/svg+xml' }),
    )

const kinds: Record<string, string> = { html: 'text/html; charset=utf-8', js: 'text/javascript', css: 'text/css' }
const folders = new Map<string, Map<string, Buffer>>()

/**
 * Folders of a device that its web view shows as pages: each on an origin of its own, with the bridge put in. A native
 * host does this by itself; a browser cannot, so its stand-in leaves the files here.
 */
export const deviceFolders = new Hono().post('/host/call/serve/:name{[a-z0-9-]+}', async (c) => {
  const files = Object.entries(await c.req.parseBody()).map(async ([path, file]) => {
    return [path, Buffer.from(await (file as File).arrayBuffer())] as const
  })
  folders.set(c.req.param('name'), new Map(await Promise.all(files)))
  return c.json({ host: `${c.req.param('name')}.device.localhost` })
})

/** Answers for http://NAME.device.localhost, if it is such a folder. */
export function answerDevice(request: IncomingMessage, response: ServerResponse): boolean {
  const [, name = ''] = /^([a-z0-9-]+)\.device\.localhost/.exec(request.headers.host ?? '') ?? []
  const folder = folders.get(name)
  if (!folder) return false
  const path = decodeURIComponent(new URL(request.url ?? '/', 'http://localhost').pathname).slice(1) || 'index.html'
  const file = folder.get(path)
  const type = kinds[path.split('.').at(-1) ?? ''] ?? 'application/octet-stream'
  if (!file) response.writeHead(404).end()
  else {
    response.setHeader('content-type', type)
    response.end(type.startsWith('text/html') ? `<script>${bridge}</script>${file}` : file)
  }
  return true
}
