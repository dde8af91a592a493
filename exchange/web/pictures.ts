import { createHash } from 'node:crypto'
import { Hono } from 'hono'
import type { World } from '../world/World'
import { flag } from './flags'

const letters = (name: string) => name.slice(0, 3).toUpperCase()

/** A round sign with a name's first letters, in a colour of its own. */
function sign(name: string): string {
  const hue = createHash('md5').update(name).digest().readUInt16BE(0) % 360
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48"><circle cx="24" cy="24" r="24" fill="hsl(${hue} 55% 42%)"/>
<text x="24" y="30" text-anchor="middle" font-family="sans-serif" font-weight="700" font-size="16" fill="#fff">${letters(name)}</text></svg>`
}

/** The exchange's pictures: a sign for any coin at /coin/BTC.svg, flags at /flag/CN.svg, and what people have sent at /files/ID. */
export const pictures = (world: () => World): Hono =>
  new Hono()
    .get('/gateway/:host/coin/:name{\\w+\\.svg}', (c) =>
      c.body(sign(c.req.param('name').slice(0, -4)), 200, { 'content-type': 'image/svg+xml' }),
    )
    .get('/gateway/:host/flag/:region{[A-Z]+\\.svg}', (c) => {
      const region = c.req.param('region').slice(0, -4)
      return c.body(flag(region) ?? sign(region), 200, { 'content-type': 'image/svg+xml' })
    })
    .get('/gateway/:host/files/:id', async (c) => {
      const file = world().files.get(c.req.param('id'))
      return file ? c.body(await file.arrayBuffer(), 200, { 'content-type': file.type }) : c.notFound()
    })
