import { chance } from '../world/chance'

/** What stands above an article: a coin's letters, or a sign, before a chart of its own. */
export function newsPicture(name: string): string {
  const next = chance(1, name)
  const hue = Math.floor(next() * 360)
  let height = 210
  const line = Array.from({ length: 17 }, (_, index) => {
    height = Math.min(290, Math.max(60, height + (next() - 0.56) * 80))
    return `${index * 43} ${height.toFixed()}`
  }).join('L')
  const sign = /^[A-Z]+$/.test(name)
    ? `<text x="344" y="190" text-anchor="middle" font-family="Lato, sans-serif" font-weight="700" font-size="52" fill="#fff">${name}</text>`
    : '<path d="m302 176 28 28 56-62" fill="none" stroke="#fff" stroke-width="14" stroke-linecap="round" stroke-linejoin="round"/>'
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 688 344"><linearGradient id="a" x2="1" y2="1"><stop stop-color="hsl(${hue} 50% 22%)"/>
<stop offset="1" stop-color="hsl(${hue + 40} 60% 42%)"/></linearGradient><path fill="url(#a)" d="M0 0h688v344H0z"/>
<path d="M0 344L${line}L688 344z" fill="#fff" opacity=".12"/><path d="M${line}" fill="none" stroke="#fff" stroke-width="5" stroke-linejoin="round" opacity=".7"/>
<circle cx="344" cy="172" r="88" fill="hsl(${hue} 50% 22%)" stroke="#fff" stroke-width="6"/>${sign}</svg>`
}
