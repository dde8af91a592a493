import { createHash } from 'node:crypto'
import { Hono } from 'hono'
import encodeQR from 'qr'
import { banners } from '../seed/content'
import type { World } from '../world/World'
import { flag } from './flags'
import { type IconName, icon, icons } from './icons'
import { medal } from './medals'
import { newsPicture } from './newsPicture'
import { paySign, receipt } from './payPictures'

const letters = (name: string) => name.slice(0, 3).toUpperCase()

/** A round sign with a name's first letters, in a colour of its own. */
function sign(name: string): string {
  const hue = createHash('md5').update(name).digest().readUInt16BE(0) % 360
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48"><circle cx="24" cy="24" r="24" fill="hsl(${hue} 55% 42%)"/>
<text x="24" y="30" text-anchor="middle" font-family="sans-serif" font-weight="700" font-size="16" fill="#fff">${letters(name)}</text></svg>`
}

/** A banner in the language that its address names. */
function banner({ id, colours: [from, to], title, text }: (typeof banners)[number], language: 'zh' | 'en'): string {
  const shape = ['M450 230l52-48 44 32 92-98', 'M450 152a75 75 0 1 0 150 0a75 75 0 1 0-150 0M525 110v84M483 152h84'][
    id - 1
  ]
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 690 304"><linearGradient id="a" x2="1" y2="1"><stop stop-color="${from}"/>
<stop offset="1" stop-color="${to}"/></linearGradient><path fill="url(#a)" d="M0 0h690v304H0z"/>
<path d="${shape ?? 'M470 150a36 36 0 1 0 72 0a36 36 0 1 0-72 0M440 240q66-70 132 0M580 120v72M544 156h72'}" fill="none" stroke="#fff"
stroke-width="14" stroke-linecap="round" stroke-linejoin="round" opacity=".55"/><g fill="#fff" font-family="Lato, sans-serif">
<text x="48" y="146" font-weight="700" font-size="44">${title[language]}</text><text x="48" y="200" font-size="28" opacity=".85">${text[language]}</text></g></svg>`
}

const ground = (name: string) => {
  const hue = createHash('md5').update(name).digest().readUInt16BE(0) % 360
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 10 6" preserveAspectRatio="none"><rect width="10" height="6" fill="hsl(${hue} 45% 30%)"/></svg>`
}

/** The exchange's pictures: a sign for any coin at /coin/BTC.svg, flags at /flag/CN.svg, and what people have sent at /files/ID. */
export const pictures = (world: () => World): Hono =>
  new Hono()
    .get('/gateway/:host/coin/:name{\\w+\\.svg}', (c) =>
      c.body(sign(c.req.param('name').slice(0, -4)), 200, { 'content-type': 'image/svg+xml' }),
    )
    .get('/gateway/:host/banner/:language{zh|en}/:name{\\d+\\.svg}', (c) => {
      const { language, name } = c.req.param()
      const found = banners.find(({ id }) => `${id}.svg` === name)
      if (!found) return c.notFound()
      return c.body(banner(found, language as 'zh' | 'en'), 200, { 'content-type': 'image/svg+xml' })
    })
    .get('/gateway/:host/news/:name{\\w+\\.svg}', (c) =>
      c.body(newsPicture(c.req.param('name').slice(0, -4)), 200, { 'content-type': 'image/svg+xml' }),
    )
    .get('/gateway/:host/icon/:name{\\w+\\.svg}', (c) => {
      const name = c.req.param('name').slice(0, -4)
      return name in icons ? c.body(icon(name as IconName), 200, { 'content-type': 'image/svg+xml' }) : c.notFound()
    })
    .get('/gateway/:host/medal/:kind{sign|frame}/:name{\\d+\\.svg}', (c) => {
      const { kind, name } = c.req.param()
      const drawn = medal(kind, name.slice(0, -4))
      return drawn ? c.body(drawn, 200, { 'content-type': 'image/svg+xml' }) : c.notFound()
    })
    // A sign for a pay way, the ground of its card, the code that somebody is paid by, and the proof of a payment.
    .get('/gateway/:host/pay/:kind/:name{.+\\.png}', (c) => {
      const { kind, name } = c.req.param()
      const text = name.slice(0, -4)
      const draw = { bg: ground, code: (name: string) => encodeQR(name, 'svg'), proof: () => receipt }[kind] ?? paySign
      return c.body(draw(text), 200, { 'content-type': 'image/svg+xml' })
    })
    .get('/gateway/:host/flag/:region{[A-Z]+\\.svg}', (c) => {
      const region = c.req.param('region').slice(0, -4)
      return c.body(flag(region) ?? sign(region), 200, { 'content-type': 'image/svg+xml' })
    })
    .get('/gateway/:host/files/:id', async (c) => {
      const file = world().files.get(c.req.param('id'))
      return file ? c.body(await file.arrayBuffer(), 200, { 'content-type': file.type }) : c.notFound()
    })
