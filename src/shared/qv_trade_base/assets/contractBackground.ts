import { ThemeManager } from 'qv_theme/ThemeManager'

/** Candles that rise, behind posters, questions and notices: the address of a picture. */
export function contractBackground(): string {
  const [paper, ink] = ThemeManager.style === 'dark' ? ['#1b1d28', '#8f8aff'] : ['#ffffff', '#5b55e0']
  const candles = [
    [150, 132, 40],
    [174, 112, 48],
    [198, 118, 30],
    [222, 82, 52],
    [246, 90, 28],
    [270, 48, 56],
  ]
    .map(([x = 0, y = 0, height = 0]) => `M${x} ${y}h12v${height}h-12zM${x + 5} ${y - 14}h2v${height + 28}h-2z`)
    .join('')
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 300 200" preserveAspectRatio="xMidYMid slice"><path d="M0 0h300v200H0z" fill="${paper}"/><path d="${candles}" fill="${ink}" opacity=".08"/></svg>`
  return `data:image/svg+xml,${encodeURIComponent(picture)}`
}
