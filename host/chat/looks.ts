/** Takes over "#aarrggbb" colours by their names. */
export function colour(colours: Record<string, string>): void {
  for (const [name, text] of Object.entries(colours)) {
    const [, alpha, rgb] = /^#(..)(.{6})$/.exec(text) ?? []
    if (rgb) document.documentElement.style.setProperty(`--${name}`, `#${rgb}${alpha}`)
  }
}

let language = 2
export const speak = (languageIndex: number): void => {
  language = languageIndex
}
export const isChinese = (): boolean => language === 1
/** The list of conversations, too, calls it so. */
export const packetName = (): string => (isChinese() ? '红包' : 'Red packet')
