import { createHash } from 'node:crypto'
import { Banknote, Globe, Landmark } from 'lucide-react'
import { createElement } from 'react'
import { renderToStaticMarkup } from 'react-dom/server'

const icons = { 'Bank transfer': Landmark, 'Bank transfer (VN)': Landmark, 'Wire transfer': Globe, Cash: Banknote }

/** A pay way's sign in a colour of its own. It is mostly shown so small that no more than one letter could be read. */
export function paySign(name: string): string {
  const hue = createHash('md5').update(name).digest().readUInt16BE(0) % 360
  const Icon = icons[name as keyof typeof icons]
  const shape = Icon
    ? renderToStaticMarkup(createElement(Icon, { x: 10, y: 10, size: 28, color: '#fff', strokeWidth: 2.25 }))
    : `<text x="24" y="34" text-anchor="middle" font-family="sans-serif" font-weight="700" font-size="28" fill="#fff">${name.slice(0, 1).toUpperCase()}</text>`
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48"><circle cx="24" cy="24" r="24" fill="hsl(${hue} 55% 42%)"/>${shape}</svg>`
}

/** What people show as a proof of their payment. */
export const receipt = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 120 120"><path d="M0 0h120v120H0z" fill="#d9dee6"/>
<path d="M28 12h64v92l-8-6-8 6-8-6-8 6-8-6-8 6-8-6-8 6z" fill="#fff"/><circle cx="60" cy="32" r="10" fill="#17a673"/>
<path d="m55 32 4 4 7-8" fill="none" stroke="#fff" stroke-width="3" stroke-linecap="round" stroke-linejoin="round"/>
<path d="M44 54h32M38 68h14M68 68h14M38 78h20M72 78h10" stroke="#8a94a3" stroke-width="4" stroke-linecap="round"/></svg>`
