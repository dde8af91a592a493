const star = (fill: string, x: number, y: number, size: number) =>
  `<path fill="${fill}" transform="translate(${x} ${y}) scale(${size})" d="M0-1 .225-.309H.951L.363.118.588.809 0 .382-.588.809-.363.118-.951-.309H-.225Z"/>`
const all = (fill: string) => `<path fill="${fill}" d="M0 0h48v48H0z"/>`
const [red, blue, white, yellow] = ['#d32636', '#1b3b8b', '#fff', '#ffd83d']
const corner = `<path fill="${blue}" d="M0 0h26v26H0z"/>`
const stripes = (count: number, on: string) => {
  const height = 48 / count
  const lines = Array.from({ length: Math.ceil(count / 2) }, (_, i) => `M0 ${2 * i * height}h48v${height}H0z`)
  return `${all(white)}<path fill="${on}" d="${lines.join('')}"/>`
}
const moon = (fill: string, back: string, x: number, y: number) =>
  `<circle cx="${x}" cy="${y}" r="7" fill="${fill}"/><circle cx="${x + 3}" cy="${y}" r="6" fill="${back}"/>`
const petals = (fill: string) =>
  [0, 72, 144, 216, 288]
    .map((turn) => `<ellipse cx="24" cy="15.5" rx="5" ry="8.5" fill="${fill}" transform="rotate(${turn} 24 24)"/>`)
    .join('')
const crosses = (lines: string, fill: string, width: number) =>
  `<path d="${lines}" stroke="${fill}" stroke-width="${width}"/>`

/** The flags of the countries that most users choose, simplified for their small size. */
const flags: Record<string, string> = {
  CN:
    all(red) +
    star(yellow, 15, 20, 9) +
    [
      [29, 9],
      [34, 16],
      [34, 25],
      [29, 32],
    ]
      .map(([x = 0, y = 0]) => star(yellow, x, y, 3))
      .join(''),
  GB:
    all(blue) +
    crosses('M0 0 48 48M48 0 0 48', white, 9) +
    crosses('M0 0 48 48M48 0 0 48', red, 3) +
    crosses('M24 0V48M0 24H48', white, 15) +
    crosses('M24 0V48M0 24H48', red, 8),
  HK: all(red) + petals(white),
  ID: `${all(white)}<path fill="${red}" d="M0 0h48v24H0z"/>`,
  JP: `${all(white)}<circle cx="24" cy="24" r="12" fill="${red}"/>`,
  KR: `${all(white)}<circle cx="24" cy="24" r="11" fill="${blue}"/><path fill="${red}" d="M13 24a11 11 0 0 1 22 0 5.5 5.5 0 0 1-11 0 5.5 5.5 0 0 0-11 0"/>`,
  MO: `${all('#0b7a5c')}<path fill="${white}" d="M24 15c5 5 5 11 0 16-5-5-5-11 0-16M10 22c7 0 11 3 13 9-7 0-11-3-13-9M38 22c-7 0-11 3-13 9 7 0 11-3 13-9M14 35h20v2H14z"/>${star(yellow, 24, 10, 3)}`,
  MY: stripes(14, red) + corner + moon(yellow, blue, 11, 13) + star(yellow, 18, 13, 4),
  SG: `${all(white)}<path fill="${red}" d="M0 0h48v24H0z"/>${moon(white, red, 16, 12)}${star(white, 24, 12, 3.5)}`,
  TW: `${all(red)}${corner}<circle cx="13" cy="13" r="6" fill="${white}"/>${star(white, 13, 13, 10)}`,
  US: stripes(13, red) + corner + [6, 13, 20].flatMap((y) => [6, 13, 20].map((x) => star(white, x, y, 2.5))).join(''),
  VN: all(red) + star(yellow, 24, 24, 14),
}

/** A square picture, or nothing for other countries. */
export const flag = (region: string): string | undefined =>
  flags[region] && `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48">${flags[region]}</svg>`
